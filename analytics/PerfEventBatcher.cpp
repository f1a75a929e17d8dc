#include "analytics/PerfEventBatcher.h"

#include "analytics/ZephraCloud.h"
#include "core/device/DeviceSpy.h"
#include "core/performance/RuntimeSamplers.h"
#include "engine/scene/Time.h"

namespace analytics {

void PerfEventBatcher::OnCreated() {
  const double period = Interval.Seconds() / kPeriodsPerInterval;
  fps_.emplace(period, kPeriodsPerInterval + 1);
  ram_.emplace(period, kPeriodsPerInterval + 1);
  event_ = ZephraCloud::BuildEvent(EventName)
               .Attribute("recent_average_fps", [this] { return fps_->Sum().mean; })
               .Attribute("recent_average_ram", [this] { return ram_->Sum().mean; })
               .Attribute("recent_min_fps", [this] { return fps_->Sum().min; })
               .Attribute("recent_max_ram", [this] { return ram_->Sum().max; })
               .Attribute("recent_slow_frames", &core::RuntimeSamplers::CountRecentSlowFrames)
               .Attribute("recent_frozen_frames", [this] { return frozenFrames_; })
               .Attribute("recent_int_ad", false)
               .Attribute("recent_rv_ad", false)
               .SetAsTemplate();
}

void PerfEventBatcher::OnUpdate() {
  CollectFrame(engine::Time::RealDelta());
  if (elapsed_ <= Interval.Seconds()) return;
  if (!fps_->IsEmpty()) event_.LogNow();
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
  fps_->Add(1 / seconds, seconds);
  ram_->Add(core::DeviceSpy::CurrentRAM(), seconds);
}

}  // namespace analytics
