/*
 * Keeps named timers, counts the slow frames of the last seconds and runs coarse samplers of
 * memory and other counters. All of it rests on one shared state, so timers work even when no
 * settings are in force. OnEnabled hooks the frame statistics into the scene's update and the
 * samplers into its late update; OnDisabled unhooks them and empties what they gathered.
 */
#include "core/performance/RuntimeSamplers.h"

#include "core/ActiveScene.h"
#include "core/HashMap.h"
#include "core/device/DeviceSpy.h"
#include "engine/scene/Time.h"
#include "engine/ui/Input.h"

namespace core {
namespace {

using engine::Callback;

constexpr std::string_view kStatsTimer = "UpdateRecentStats";
constexpr double kMebibyte = 1 << 20;

// Frames are summed by the second, so the window needs one entry a second and not one a frame.
struct Second {
  int second;
  int frames;
  int slowFrames;
};

struct State {
  HashMap<std::string, MTTimer> timers;
  int window = 30;              // seconds
  std::vector<Second> seconds;  // with at least one frame, the oldest first
  int frames = 0;
  int slowFrames = 0;
  // These point into the settings object, so OnDisabled has to clear them before it goes away.
  std::vector<CoarseSampler*> running;  // those of the current settings
};
engine::PerRun<State> state;

bool Sample(const CoarseSampler* sampler, double& value) {
  // The output is written in every case; without a sampler it is 0 and the answer is false.
  value = sampler ? sampler->LastSample() : 0;
  return sampler && sampler->HasSamples();
}
bool Sample(const CoarseSampler* sampler, float& mebibytes) {
  double value = 0;
  // The double picks the first overload, so this does not call itself.
  const bool isKnown = Sample(sampler, value);
  mebibytes = static_cast<float>(value / kMebibyte);
  return isKnown;
}
bool Sample(const CoarseSampler* sampler, int64_t& bytes) {
  double value = 0;
  const bool isKnown = Sample(sampler, value);
  bytes = std::llround(value);
  return isKnown;
}

const CoarseSampler* SystemRAM() {
  const RuntimeSamplers* samplers = RuntimeSamplers::Current();
  // Asks the settings directly and not the running list, so the last figure can still be read
  // after the sampler has dropped out of it.
  return samplers ? &samplers->RAMSampler : nullptr;
}
const CoarseSampler* ManagedRAM() {
  const RuntimeSamplers* samplers = RuntimeSamplers::Current();
  return samplers ? &samplers->ManagedRAMSampler : nullptr;
}

}  // namespace

// ---- timers

DurationPolicy RuntimeSamplers::DefaultDurationPolicy() {
  return Current() ? Current()->TimerPolicy : DurationPolicy::Default;
}

void RuntimeSamplers::SetDefaultDurationPolicy(DurationPolicy policy) {
  if (Current()) Current()->TimerPolicy = policy;
}

void RuntimeSamplers::CreateTimer(std::string_view identifier) {
  state->timers.Map(std::string(identifier), MTTimer());
}

void RuntimeSamplers::StartTimer(std::string_view identifier) {
  if (MTTimer* timer = state->timers.FindRef(identifier)) {
    timer->Start();
  } else {
    // A fresh timer is already running, so it needs no Start.
    CreateTimer(identifier);
  }
}

TimeInterval RuntimeSamplers::GetDuration(std::string_view identifier, DurationPolicy policy) {
  const MTTimer* timer = state->timers.FindRef(identifier);
  return timer ? timer->Elapsed(policy) : TimeInterval::Zero;
}

TimeInterval RuntimeSamplers::StopTimer(std::string_view identifier, DurationPolicy policy) {
  // Stopped before it is read, so the result is the final duration. An unknown name gives zero.
  if (MTTimer* timer = state->timers.FindRef(identifier)) timer->Stop();
  return GetDuration(identifier, policy);
}

void RuntimeSamplers::ResumeTimer(std::string_view identifier) {
  if (MTTimer* timer = state->timers.FindRef(identifier)) timer->Resume();
}

bool RuntimeSamplers::IsTimerRunning(std::string_view identifier) {
  const MTTimer* timer = state->timers.FindRef(identifier);
  return timer && timer->IsRunning();
}

void RuntimeSamplers::DeleteTimer(std::string_view identifier) {
  state->timers.Unmap(identifier);
}

void RuntimeSamplers::ClearAllTimers() {
  state->timers.Clear();
}

void RuntimeSamplers::OnTaskInOut(bool taskedIn) {
  // Stopped timers are told as well, and what to do with it is left to the timer.
  for (auto [name, timer] : state->timers) taskedIn ? timer.OnTaskedIn() : timer.OnTaskedOut();
}

// ---- the last frames

int RuntimeSamplers::CountRecentSlowFrames() {
  return state->slowFrames;
}

float RuntimeSamplers::PercentRecentSlowFrames() {
  return static_cast<float>(state->slowFrames) / static_cast<float>(state->frames);
}

void RuntimeSamplers::UpdateRecentStats() {
  State& stats = *state;
  // Time in the background is left out, so a long pause does not push the earlier frames out of
  // the window.
  const auto second = static_cast<int>(GetDuration(kStatsTimer, DurationPolicy::IgnoreMultitask).Ticks() /
                                       engine::TimeSpan::kPerSecond);
  auto& seconds = stats.seconds;
  // With a window of 30 and the present second 45, an entry of second 16 stays (29 < 30) and one
  // of second 15 goes. The entries are in order, so the first that stays ends the search.
  const auto firstKept = std::ranges::find_if(
      seconds, [&](const Second& entry) { return second - entry.second < stats.window; });
  // The totals shrink by what is about to be erased, which spares adding up the whole window in
  // each frame.
  for (auto old = seconds.begin(); old != firstKept; ++old) {
    stats.frames -= old->frames;
    stats.slowFrames -= old->slowFrames;
  }
  seconds.erase(seconds.begin(), firstKept);

  const int slow = DeviceSpy::IsSlowFrame() ? 1 : 0;
  // A second gets its entry with its first frame, so seconds without frames leave gaps.
  if (seconds.empty() || seconds.back().second != second) seconds.push_back({second, 0, 0});
  seconds.back().frames += 1;
  seconds.back().slowFrames += slow;
  stats.frames += 1;
  stats.slowFrames += slow;
}

// ---- samples

bool RuntimeSamplers::SampleSystemRAM(float& mebibytes) {
  return Sample(SystemRAM(), mebibytes);
}
bool RuntimeSamplers::SampleSystemRAM(int64_t& bytes) {
  return Sample(SystemRAM(), bytes);
}
bool RuntimeSamplers::SampleManagedRAM(float& mebibytes) {
  return Sample(ManagedRAM(), mebibytes);
}
bool RuntimeSamplers::SampleManagedRAM(int64_t& bytes) {
  return Sample(ManagedRAM(), bytes);
}

bool RuntimeSamplers::SampleOther(std::string_view stat, double& sample) {
  const auto found = std::ranges::find(state->running, stat, &CoarseSampler::Stat);
  // Looks among the running samplers, so a stat whose sampler was refused or has ended counts as
  // unknown.
  return Sample(found == state->running.end() ? nullptr : *found, sample);
}

bool RuntimeSamplers::IsSamplerValid(const CoarseSampler& sampler) {
  return !sampler.Category.empty() && !sampler.Stat.empty() && sampler.BatchSize > 0;
}

std::vector<CoarseSampler*> RuntimeSamplers::AllSamplers() {
  std::vector<CoarseSampler*> all{&RAMSampler, &ManagedRAMSampler};
  for (CoarseSampler& sampler : AdditionalSamplers) all.push_back(&sampler);
  // Empty names or a batch size below 1 keep a sampler out of setup and disposal alike.
  std::erase_if(all, [](const CoarseSampler* sampler) { return !IsSamplerValid(*sampler); });
  return all;
}

bool RuntimeSamplers::SetupSamplers() {
  auto& running = state->running;
  running.clear();
  std::vector<std::string_view> taken;
  for (CoarseSampler* sampler : AllSamplers()) {
    // The first sampler of a stat wins, and the built-in ones come first in the list. The stat is
    // taken before Setup is tried, so a later one with the same stat does not step in when Setup
    // fails.
    if (std::ranges::count(taken, sampler->Stat) > 0) continue;
    taken.push_back(sampler->Stat);
    if (sampler->Setup()) running.push_back(sampler);
  }
  return !running.empty();
}

void RuntimeSamplers::UpdateSamplers() {
  // A sampler that answers false is not stepped again until the next setup.
  std::erase_if(state->running, [](CoarseSampler* sampler) { return !sampler->Step(); });
}

// ---- their life

void RuntimeSamplers::OnEnabled() {
  engine::Input::OnFocusChanged() += Callback<bool>::To<&RuntimeSamplers::OnTaskInOut>();
  CreateTimer(kStatsTimer);
  // Whole seconds, cut off: 0.5 would become 0, and with a window of 0 even the present second
  // would be thrown out at each frame.
  state->window = std::max(1, static_cast<int>(RecentStatsInterval.Seconds()));
  state->seconds.reserve(static_cast<size_t>(state->window) + 1);
  ActiveScene::OnUpdate() += Callback<>::To<&RuntimeSamplers::UpdateRecentStats>();
  if (SetupSamplers()) ActiveScene::OnLateUpdate() += Callback<>::To<&RuntimeSamplers::UpdateSamplers>();
}

void RuntimeSamplers::OnDisabled() {
  if (ActiveScene::IsQuitting()) return;
  engine::Input::OnFocusChanged() -= Callback<bool>::To<&RuntimeSamplers::OnTaskInOut>();
  ActiveScene::OnUpdate() -= Callback<>::To<&RuntimeSamplers::UpdateRecentStats>();
  ActiveScene::OnLateUpdate() -= Callback<>::To<&RuntimeSamplers::UpdateSamplers>();
  // Timers made by others stay and keep their times.
  DeleteTimer(kStatsTimer);
  state->seconds = {};
  // The totals must go back together with the entries, or later subtractions would no longer bring
  // them down to 0.
  state->frames = state->slowFrames = 0;
  state->running.clear();
  for (CoarseSampler* sampler : AllSamplers()) sampler->Dispose();
}

}  // namespace core
