#pragma once

#include "core/ThingEvent.h"
#include "core/TimeInterval.h"
#include "engine/scene/FrameTask.h"

namespace core {

namespace detail {

// Lets a task find the event that it belongs to. A copy is another event.
struct EventLife : engine::Object {
  EventLife() = default;
  EventLife(const EventLife&) : engine::Object() {}
  EventLife& operator=(const EventLife&) { return *this; }
};

}  // namespace detail

// An event that is invoked a while after it was asked for; asking again in the meantime changes nothing.
// Whoever listens by then is told, even if the event has been disabled since.
class DelayedEvent : public VoidEvent, public detail::EventLife {
 public:
  TimeInterval Delay = TimeInterval::Frame;
  bool IsScaledTime = false;
  // What TryInvoke chooses of the two operations below it.
  bool RunsGlobally = false;
  static auto Fields() {
    return VoidEvent::Fields() +
           engine::Fields<&DelayedEvent::Delay, &DelayedEvent::IsScaledTime, &DelayedEvent::RunsGlobally>();
  }

  DelayedEvent() = default;
  explicit DelayedEvent(TimeInterval delay, bool isScaledTime = false)
      : Delay(delay), IsScaledTime(isScaledTime) {}

  bool TryInvoke(engine::Component& component) {
    return RunsGlobally ? TryInvokeOnActiveScene() : TryInvokeOn(component);
  }
  // Without a component nothing can wait but what runs globally.
  bool TryInvoke() { return (RunsGlobally || IsDue()) && TryInvokeOnActiveScene(); }
  // Unless its object is switched off before the time; false when the component does not run.
  bool TryInvokeOn(engine::Component& component);
  // Unless the scene is left before its time.
  bool TryInvokeOnActiveScene();
  // False when nothing was pending.
  bool TryCancelInvoke();

 private:
  bool IsPending() const;
  bool IsDue() const { return Delay < TimeInterval::Frame; }
  engine::FrameTask InvokeLater() const { return InvokeLater(this, *this); }
  static engine::FrameTask InvokeLater(engine::Ref<const DelayedEvent> event, DelayedEvent asItWas);

  engine::TaskHandle task_;
  std::string key_;  // of the task on the active scene
};

}  // namespace core
