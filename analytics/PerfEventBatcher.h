#pragma once

#include "analytics/EventBuilder.h"
#include "core/TimeInterval.h"
#include "core/performance/Histogram.h"
#include "engine/scene/Component.h"

namespace analytics {

// Watches how smoothly the game runs and how much memory it takes, and tells it in one event after each
// interval.
class PerfEventBatcher : public engine::Component {
 public:
  static constexpr const char* EventName = "Batched_Perf";
  static constexpr int kPeriodsPerInterval = 30;
  // A frame longer than that has frozen.
  static constexpr float kFrozenSeconds = 0.69f;

  core::TimeInterval Interval = core::TimeInterval::OfSeconds(30);
  static auto Fields() { return engine::Fields<&PerfEventBatcher::Interval>(); }

  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void CollectFrame(float seconds);

  EventBuilder event_;
  core::Histogram fps_;
  core::Histogram ram_;  // in MB
  core::Histogram::Aggregate fpsFigures_;
  core::Histogram::Aggregate ramFigures_;
  double elapsed_ = 0;
  int frozenFrames_ = 0;
};

}  // namespace analytics
