#include "analytics/PerfEventBatcher.h"

#include "analytics/ZephraCloud.h"
#include "core/device/DeviceSpy.h"
#include "core/performance/RuntimeSamplers.h"
#include "engine/scene/Time.h"

namespace analytics {

void PerfEventBatcher::OnCreated() {
  const core::TimeInterval period = Interval / kPeriodsPerInterval;
  fps_ = core::Histogram(period, kPeriodsPerInterval + 1);
  ram_ = fps_;
  event_ = ZephraCloud::BuildEvent(EventName)
               .Attribute("recent_average_fps", [this] { return fpsFigures_.mean; })
               .Attribute("recent_average_ram", [this] { return ramFigures_.mean; })
               .Attribute("recent_min_fps", [this] { return fpsFigures_.min; })
               .Attribute("recent_max_ram", [this] { return ramFigures_.max; })
               .Attribute("recent_slow_frames", &core::RuntimeSamplers::CountRecentSlowFrames)
               .Attribute("recent_frozen_frames", [this] { return frozenFrames_; })
               .Attribute("recent_int_ad", false)
               .Attribute("recent_rv_ad", false)
               .SetAsTemplate();
}

void PerfEventBatcher::OnUpdate() {
  CollectFrame(engine::Time::RealDelta());
  if (elapsed_ <= Interval.Seconds()) return;
  fpsFigures_ = fps_.AggregateSamples();
  ramFigures_ = ram_.AggregateSamples();
  if (fpsFigures_.count > 0 && ramFigures_.count > 0) event_.LogNow();
  elapsed_ = 0;
  frozenFrames_ = 0;
}

// Its attributes ask this object.
void PerfEventBatcher::OnDestroyed() {
  ZephraCloud::DeleteEventTemplate(EventName);
}

void PerfEventBatcher::CollectFrame(float seconds) {
  if (seconds <= 0) return;
  if (seconds > kFrozenSeconds) ++frozenFrames_;
  elapsed_ += seconds;
  fps_.SampleValue(1 / seconds);
  ram_.SampleValue(core::DeviceSpy::CurrentRAM());
}

}  // namespace analytics
