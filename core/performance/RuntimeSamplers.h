#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/AssetSingleton.h"
#include "core/performance/CoarseSampler.h"
#include "core/performance/MTTimer.h"

namespace core {

// What is measured while the game runs: timers by name, how many frames were slow lately, and samplers of
// memory and other counters. Timers work at any time, everything else while these settings are in force.
//
//   RuntimeSamplers::StartTimer("loading");
//   RuntimeSamplers::StopTimer("loading").Seconds();
//   RuntimeSamplers::CountRecentSlowFrames();
class RuntimeSamplers : public AssetSingleton<RuntimeSamplers> {
 public:
  using MTTimer = core::MTTimer;

  DurationPolicy TimerPolicy = DurationPolicy::Default;
  TimeInterval RecentStatsInterval = TimeInterval::OfSeconds(30);
  CoarseSampler RAMSampler = CoarseSampler::SystemRAM();
  CoarseSampler ManagedRAMSampler = CoarseSampler::ManagedRAM();
  std::vector<CoarseSampler> AdditionalSamplers;
  static auto Fields() {
    return AssetSingleton::Fields() +
           engine::Fields<&RuntimeSamplers::TimerPolicy, &RuntimeSamplers::RecentStatsInterval,
                          &RuntimeSamplers::RAMSampler, &RuntimeSamplers::ManagedRAMSampler,
                          &RuntimeSamplers::AdditionalSamplers>();
  }

  // ---- timers
  // What counts when nobody says otherwise.
  static DurationPolicy DefaultDurationPolicy();
  static void SetDefaultDurationPolicy(DurationPolicy policy);

  // Starts a new one; one that exists goes on as it was.
  static void CreateTimer(std::string_view identifier);
  // From zero in any case.
  static void StartTimer(std::string_view identifier);
  // Zero when there is no such timer.
  static TimeInterval GetDuration(std::string_view identifier,
                                  DurationPolicy policy = DefaultDurationPolicy());
  static TimeInterval StopTimer(std::string_view identifier, DurationPolicy policy = DefaultDurationPolicy());
  static void ResumeTimer(std::string_view identifier);
  static bool IsTimerRunning(std::string_view identifier);
  static void DeleteTimer(std::string_view identifier);
  static void ClearAllTimers();

  // ---- the last frames, see DeviceSpy::IsSlowFrame
  static int CountRecentSlowFrames();
  // From 0 to 1, and no number before the first frame.
  static float PercentRecentSlowFrames();

  // ---- the latest samples; false when there are none yet
  static bool SampleSystemRAM(float& mebibytes);
  static bool SampleSystemRAM(int64_t& bytes);
  static bool SampleManagedRAM(float& mebibytes);
  static bool SampleManagedRAM(int64_t& bytes);
  static bool SampleOther(std::string_view stat, double& sample);

  static bool IsSamplerValid(const CoarseSampler& sampler);
  // The valid ones.
  std::vector<CoarseSampler*> AllSamplers();
  // A line of the screen for each, from below; from within MeGUI::OnGUI.
  void DebugDrawOnGUI();

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  static int DoGUILine(const CoarseSampler& sampler, int line);
  bool SetupSamplers();
  static void UpdateRecentStats();
  static void UpdateSamplers();
  static void OnTaskInOut(bool taskedIn);
};

}  // namespace core
