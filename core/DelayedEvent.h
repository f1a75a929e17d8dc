#pragma once

#include "core/ThingEvent.h"
#include "core/TimeInterval.h"
#include "engine/scene/FrameTask.h"

namespace core {

// An event that is invoked a while after it was asked for; asking again in the meantime changes nothing.
class DelayedEvent : public VoidEvent {
 public:
  TimeInterval Delay = TimeInterval::Frame;
  bool IsScaledTime = false;
  // What TryInvoke chooses of the two operations below it.
  bool RunsGlobally = false;
  static auto Fields() {
    return VoidEvent::Fields() +
           engine::Fields<&DelayedEvent::Delay, &DelayedEvent::IsScaledTime, &DelayedEvent::RunsGlobally>();
  }

  using VoidEvent::TryInvoke;
  bool TryInvoke(engine::Component& component) {
    return RunsGlobally ? TryInvokeOnActiveScene() : TryInvokeOn(component);
  }
  // Unless its object is switched off before the time; false when the component does not run.
  bool TryInvokeOn(engine::Component& component);
  // Unless the scene is left before its time.
  bool TryInvokeOnActiveScene();
  // False when nothing was pending.
  bool TryCancelInvoke();

 private:
  bool IsPending() const;
  bool IsDue() const { return Delay < TimeInterval::Frame; }
  static engine::FrameTask InvokeLater(DelayedEvent event);

  engine::TaskHandle task_;
  std::string key_;  // of the task on the active scene
};

}  // namespace core
