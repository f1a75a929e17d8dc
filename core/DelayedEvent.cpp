/*
 * Invokes an event after its delay, waiting either on a component or on the active scene. Both
 * ways refuse a disabled or pending event and tell one that is due at once; otherwise InvokeLater
 * waits, and task_ or key_ marks it as pending until then.
 */
#include "core/DelayedEvent.h"

#include "core/ActiveScene.h"
#include "core/IFrameTaskRunner.h"
#include "core/TInvoke.h"

namespace core {

bool DelayedEvent::IsPending() const {
  return task_ || ActiveScene::FrameTasks().IsRunning(key_);
}

bool DelayedEvent::TryInvokeOn(engine::Component& component) {
  if (!IsEnabled || IsPending()) return false;
  // Comes before the check of the component, so a due event is told even when that does not run.
  if (IsDue()) return TryTell();
  if (!component.IsRunning()) return false;
  component.StartTask(task_, InvokeLater());
  return true;
}

bool DelayedEvent::TryInvokeOnActiveScene() {
  if (!IsEnabled || IsPending()) return false;
  if (IsDue()) return TryTell();
  key_ = ActiveScene::FrameTasks().RunKeyed(InvokeLater());
  return !key_.empty();
}

bool DelayedEvent::TryCancelInvoke() {
  // Asked first, because key_ is emptied below.
  const bool wasPending = IsPending();
  engine::Component::StopTask(task_);
  ActiveScene::FrameTasks().Halt(std::exchange(key_, {}));
  return wasPending;
}

// Whoever holds the event may go first, or meanwhile.
engine::FrameTask DelayedEvent::InvokeLater(engine::Ref<const DelayedEvent> event, DelayedEvent asItWas) {
  if (asItWas.IsScaledTime) {
    co_await engine::Seconds(asItWas.Delay.Seconds());
  } else {
    co_await TInvoke::DelayedRoutine([] {}, asItWas.Delay);
  }
  // A living event is copied anew, so listeners added during the wait are told; if it is gone, the
  // copy from the start serves.
  if (event) asItWas = *event;
  asItWas.TryTell();
}

}  // namespace core
