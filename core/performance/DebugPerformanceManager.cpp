#include "core/performance/DebugPerformanceManager.h"

#include "core/performance/MeGUI.h"
#include "engine/scene/Time.h"

namespace core {
namespace {

const engine::Registered<DebugPerformanceManager> registeredDebugPerformanceManager;

}  // namespace

void DebugPerformanceManager::Initialize(float interval) {
  tracker_ = std::make_unique<ProfileRecorderTracker>();
  Interval = interval;
  lastTime_ = engine::Time::RealNow();
}

void DebugPerformanceManager::Initialize(float interval, int stdevSampleCount) {
  Initialize(interval);
  tracker_->AddRecorder("GC Used Memory", "Memory", stdevSampleCount);
  tracker_->AddRecorder("Total Reserved Memory", "Memory", stdevSampleCount);
  tracker_->AddRecorder("PlayerLoop", "Scripts", stdevSampleCount);
}

void DebugPerformanceManager::OnEnabled() {
  TomponentSingleton::OnEnabled();
  if (!tracker_ && Interval > 0) Initialize(Interval, StdevSampleCount);
  MeGUI::OnGUI() += engine::Callback<>::To<&DebugPerformanceManager::OnGUI>(this);
}

void DebugPerformanceManager::OnDisabled() {
  MeGUI::OnGUI() -= engine::Callback<>::To<&DebugPerformanceManager::OnGUI>(this);
  TomponentSingleton::OnDisabled();
}

void DebugPerformanceManager::OnUpdate() {
  const double now = engine::Time::RealNow();
  if (!tracker_ || now - lastTime_ <= Interval) return;
  lastTime_ = now;
  tracker_->Update();
}

void DebugPerformanceManager::OnPause(bool) {
  lastTime_ = engine::Time::RealNow();
}

void DebugPerformanceManager::OnGUI() {
  if (!DebugMode || !tracker_ || !MeGUI::IsRepaint()) return;
  constexpr glm::vec2 kCorner(10);
  constexpr float kWidth = 375;
  constexpr glm::vec2 kReference(kWidth + 2 * kCorner.x, 700);  // as wide as the screen
  const std::string text = tracker_->DisplayStrings();
  const auto lines = static_cast<float>(std::ranges::count(text, '\n'));
  MeGUI::NormalizeGUIScale(kReference);
  MeGUI::TextArea({kCorner, kCorner + glm::vec2(kWidth, (lines + 1) * MeGUI::kLineHeight)}, text);
}

}  // namespace core
