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
  if (IsDue()) return TryInvoke();
  if (!component.IsRunning()) return false;
  component.StartTask(task_, InvokeLater(*this));
  return true;
}

bool DelayedEvent::TryInvokeOnActiveScene() {
  if (!IsEnabled || IsPending()) return false;
  if (IsDue()) return TryInvoke();
  key_ = ActiveScene::FrameTasks().RunKeyed(InvokeLater(*this));
  return !key_.empty();
}

bool DelayedEvent::TryCancelInvoke() {
  const bool wasPending = IsPending();
  engine::Component::StopTask(task_);
  ActiveScene::FrameTasks().Halt(std::exchange(key_, {}));
  return wasPending;
}

// Works on a copy, since whoever holds the event may go first.
engine::FrameTask DelayedEvent::InvokeLater(DelayedEvent event) {
  if (event.IsScaledTime) {
    co_await engine::Seconds(event.Delay.Seconds());
  } else {
    co_await TInvoke::DelayedRoutine([] {}, event.Delay);
  }
  event.TryInvoke();
}

}  // namespace core
