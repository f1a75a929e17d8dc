/*
 * Drives samplers, histograms, overlays and trackers through whole engine frames under a fake
 * clock, so that durations come out the same on every machine. The tests advance time with
 * RunFrames or directly on the clock, then compare figures that can be worked out by hand. Log
 * lines are captured, since several rules show themselves only as an error that is written once.
 */
#include "core/SceneFixture.h"
#include "core/performance/CodeJudge.h"
#include "core/performance/Histogram.h"
#include "core/performance/PerfGUI.h"
#include "core/performance/PerformanceTracker.h"
#include "core/performance/ProfileRecorderTracker.h"
#include "core/performance/RuntimeSamplers.h"
#include "engine/base/Clock.h"
#include "engine/net/Ping.h"
#include "engine/ui/Input.h"
#include "engine/ui/Screen.h"

namespace core {
namespace {

class PerformanceTest : public SceneFixture {
 protected:
  PerformanceTest() { Enter("first"); }

  // The clock moves before the frame runs, so the frame already sees the time it is said to have
  // taken.
  void RunFrames(int count, double seconds) {
    for (; count > 0; --count) {
      clock.Advance(seconds);
      engine::Frame::Run(seconds);
    }
  }

  engine::FakeClock clock;
  engine::LogCapture log;
};

// ---- samplers

TEST_F(PerformanceTest, CountsTheSlowFramesOfTheLastHalfMinute) {
  RuntimeSamplers::Enable(std::make_unique<RuntimeSamplers>());
  // Each round lasts 45 / 60 + 5 * 0.05 = 1 second and holds 50 frames, 5 of them slow. Thirty
  // seconds therefore hold 150 slow frames of 1500, a share of 0.1. The tolerance of 5 allows for
  // one second more or less at the edge of the window.
  for (int second = 0; second < 60; ++second) {
    RunFrames(45, 1.0 / 60);
    RunFrames(5, 0.05);
  }
  EXPECT_NEAR(RuntimeSamplers::CountRecentSlowFrames(), 150, 5);
  EXPECT_NEAR(RuntimeSamplers::PercentRecentSlowFrames(), 0.1f, 0.01f);
  RuntimeSamplers::Disable();
  EXPECT_EQ(RuntimeSamplers::CountRecentSlowFrames(), 0);
  // With the samplers disabled nothing listens to the frame any more, so even a slow one leaves
  // the count at 0.
  RunFrames(1, 0.05);
  EXPECT_EQ(RuntimeSamplers::CountRecentSlowFrames(), 0);
}

TEST_F(PerformanceTest, SamplesMemoryInBatches) {
  int64_t bytes = 1;
  // Without settings in force the answer is false, yet the output is still overwritten with 0.
  EXPECT_FALSE(RuntimeSamplers::SampleSystemRAM(bytes));
  EXPECT_EQ(bytes, 0);
  auto samplers = std::make_unique<RuntimeSamplers>();
  samplers->AdditionalSamplers = {CoarseSampler::ManagedGCTime(), CoarseSampler::SystemRAM(),
                                  CoarseSampler()};
  samplers->AdditionalSamplers[0].EnabledIn = CoarseSampler::EnableLevel::ReleaseBuild;
  samplers->AdditionalSamplers[0].BatchSize = 3;
  RuntimeSamplers::Enable(std::move(samplers));
  // Two built-in samplers and three additional ones make five, and the default-constructed one is
  // left out as invalid. Repeated stats still count here; it is SetupSamplers that passes over
  // them.
  EXPECT_EQ(RuntimeSamplers::Current()->AllSamplers().size(), 4);
  // After 4.5 seconds no batch of the memory sampler is complete; after 16.5 seconds in all there
  // is one.
  RunFrames(45, 0.1);
  EXPECT_FALSE(RuntimeSamplers::SampleSystemRAM(bytes));
  RunFrames(120, 0.1);
  EXPECT_TRUE(RuntimeSamplers::SampleSystemRAM(bytes));
  EXPECT_GT(bytes, 1 << 20);
  // One that has only ever measured 0 goes on.
  double sample = 1;
  EXPECT_TRUE(RuntimeSamplers::SampleOther("GC.Collect", sample));
  EXPECT_EQ(sample, 0);
  EXPECT_TRUE(RuntimeSamplers::Current()->AdditionalSamplers[0].IsReady());
}

TEST_F(PerformanceTest, TimersLeaveOutTheBackground) {
  RuntimeSamplers::Enable(std::make_unique<RuntimeSamplers>());
  RuntimeSamplers::StartTimer("a");
  clock.Advance(1);
  engine::Input::SetFocus(false);
  clock.SetUtc(engine::DateTime::UnixEpoch());  // whoever changes the date changes no duration
  clock.Advance(5);
  engine::Input::SetFocus(true);
  clock.Advance(1);
  // One second before and one after the background give 2; with the 5 seconds in between it is 7.
  EXPECT_EQ(RuntimeSamplers::StopTimer("a"), TimeInterval::OfSeconds(2));
  EXPECT_EQ(RuntimeSamplers::GetDuration("a", DurationPolicy::IncludeMultitask), TimeInterval::OfSeconds(7));
  clock.Advance(3);
  RuntimeSamplers::ResumeTimer("a");
  clock.Advance(1);
  // The 3 seconds between stop and resume are not counted: 2 + 1 = 3.
  EXPECT_EQ(RuntimeSamplers::GetDuration("a"), TimeInterval::OfSeconds(3));
  EXPECT_EQ(RuntimeSamplers::StopTimer("b"), TimeInterval::Zero);
}

// ---- histograms

TEST_F(PerformanceTest, AHistogramTellsPeriodsInOneSampleEach) {
  Histogram histogram(TimeInterval::OfSeconds(0.5), 3);
  // Five calls fall into each half second, with values such as 20, 21, 20, 21, 20 and so a mean of
  // 20.4. The 26th call opens the sixth period and thereby closes the fifth. Of the five finished
  // means 0.4, 10.6, 20.4, 30.6 and 40.4 the last three are kept.
  for (int i = 0; i < 26; ++i) {
    histogram.SampleValue(static_cast<float>(i / 5 * 10 + i % 2));
    clock.Advance(0.1);
  }
  EXPECT_EQ(histogram.SampleCount(), 3);
  EXPECT_FLOAT_EQ(histogram.LastSample(), 40.4f);
  const Histogram::Aggregate all = histogram.AggregateSamples();
  EXPECT_EQ(all.count, 3);
  EXPECT_FLOAT_EQ(all.min, 20.4f);
  EXPECT_NEAR(all.mean, 30.46f, 0.1f);
  // This is the spread within the periods, sqrt(0.4 * 0.6) = 0.49; the means themselves lie far
  // wider apart.
  EXPECT_NEAR(all.stdev, 0.49f, 0.01f);
  histogram.SetMaxSampleCount(2);
  // Shrinking drops the oldest samples, and index 0 is the newest.
  EXPECT_FLOAT_EQ(histogram.At(0).Mean, 40.4f);
  EXPECT_NEAR(histogram.At(1).Mean, 30.6f, 0.1f);
  histogram.Clear();
  EXPECT_EQ(histogram.AggregateSamples().min, std::numeric_limits<float>::max());
}

TEST_F(PerformanceTest, AHistogramFitsItsRange) {
  Histogram histogram(TimeInterval::Frame);
  histogram.SetCeiling(75);
  histogram.SetFloor(15);
  histogram.SetFloor(80);
  // A floor above the ceiling pushes the ceiling up and keeps the height: 80 + (75 - 15) = 140.
  EXPECT_EQ(histogram.Ceiling(), 140);
  histogram.SampleValue(40);
  histogram.SampleValue(50.5f);
  histogram.RecalulateHeight(1);
  // The margin of 1 is put on both sides of 50.5.
  EXPECT_EQ(histogram.Floor(), 49.5f);
  EXPECT_EQ(histogram.Ceiling(), 51.5f);
}

// ---- overlays

TEST_F(PerformanceTest, ATapShowsHowFarTheFramesAreSpread) {
  PerfGUI& shown = engine::SceneObject::Create("frames").Add<PerfGUI>();
  RunFrames(3, 0.1);
  const glm::vec2 size = engine::Screen::Size();
  const auto tap = [&](const glm::vec2& from, const glm::vec2& to) {
    // Input counts y from the bottom and MeGUI from the top, hence the subtraction.
    engine::Input::Press({from.x, size.y - from.y});
    engine::Input::MoveTo({to.x, size.y - to.y});
    engine::Input::Release();
    RunFrames(1, 0.1);
    return shown.DrawOptions == Histogram::Draw::Default;
  };
  EXPECT_FALSE(tap({100, 100}, {110, 100}));
  // The finger goes up outside the region, so nothing flips and the spread from the first tap
  // stays on. The next tap takes it off again.
  EXPECT_FALSE(tap({100, 100}, {900, 900}));
  EXPECT_TRUE(tap({100, 100}, {110, 100}));
  EXPECT_NEAR(shown.Graph().LastSample(), 10, 0.1f);

  const auto hide = [](PerfGUI& hidden) { hidden.DrawOptions = Histogram::Draw::None; };
  EXPECT_FALSE(engine::SceneObject::Create("none").Add<PerfGUI>(hide).IsEnabled());
  EXPECT_TRUE(log.Contains("skipping FPS histogram due to configuration!"));
}

// ---- for those who work on the game

TEST_F(PerformanceTest, CodeIsJudgedByItsCases) {
  {
    CodeJudge judge("work", 2);
    judge.Dispose();
    // The name is put together at run time, which shows that identifiers are matched by content.
    // The count is 2 + 1 = 3, so disposing by hand and then leaving the scope does not count
    // twice.
    const CodeJudge again(std::string("wo") + "rk");
  }
  EXPECT_EQ(CodeJudge::GetCount("work"), 3);
  CodeJudge::Reset("work");
  EXPECT_EQ(CodeJudge::ReportJson("work"),
            R"({"identifier":"work","callCount":0,"totalTime":"0.0ms","average":"0.0ms",)"
            R"("variance":"0.0ms","stdev":"0.0ms","bytes":0})");
}

TEST_F(PerformanceTest, CountersAreShownInReadableUnits) {
  ProfileRecorderTracker::Statistics memory(3, ProfilerUnit::Bytes);
  memory.Record(90e6);
  EXPECT_EQ(memory.ToString(), "90|90|0|0|0|0");
  for (const double value : {2e6, 4e6, 6e6}) memory.Record(value);
  // Last value 6, average (90 + 2 + 4 + 6) / 4 = 25.5 shown as 26, maximum 90. The spread covers
  // the latest three alone, 2, 4 and 6, which is 2 million bytes and is written in thousands as
  // 2000.
  EXPECT_EQ(memory.DisplayString(), "6,26,90,2000,0,0,0");
  EXPECT_EQ(SampleStats::ConvertNumericForDisplay(ProfilerUnit::Percent, 0.456), 46);

  ProfileRecorderTracker tracker;
  tracker.AddRecorder("Nothing", "Memory", 3);
  tracker.Update();
  tracker.Update();
  // Two updates meet the unknown counter, but the error appears once.
  EXPECT_EQ(log.Text(), "[Tonsole] Invalid Release Profiler: Nothing\n");
}

TEST_F(PerformanceTest, TracksARunWithItsPings) {
  engine::Ping::SetNetwork([](const std::string& ipv4) {
    return ipv4 == "10.0.0.1" ? std::optional(engine::TimeSpan::FromSeconds(0.02)) : std::nullopt;
  });
  auto& tracker = engine::SceneObject::Create("tracker").Add<PerformanceTracker>();
  tracker.StartTracking("10.0.0.9");  // from which nothing comes back
  RunFrames(10, 0.1);
  tracker.StartTracking("10.0.0.1");
  // These frames take 2 seconds and set the normal length to 1 / 60. The frame of 0.2 is long by
  // the fixed limit of 0.1, the one of 0.09 because it exceeds 5 / 60 = 0.083. Together that is
  // 2.29 seconds and 122 frames.
  RunFrames(120, 1.0 / 60);
  RunFrames(1, 0.2);
  RunFrames(1, 0.09);
  tracker.StopTracking();
  const GameEndStats& stats = tracker.GetGameEndStats();
  EXPECT_EQ(stats.LongFrameCount, 2);
  EXPECT_NEAR(stats.TimeSec, 2.29f, 0.01f);
  EXPECT_NEAR(stats.AverageFPS, 122 / 2.29f, 0.5f);
  EXPECT_GT(stats.AveragePing, 1);
  EXPECT_GT(stats.AverageSystemUsedRam, 1);

  tracker.StartTracking("10.0.0.1");
  tracker.DestroySceneObject();
  // Gives tasks time to resume after their owner was destroyed in the middle of a run.
  RunFrames(90, 0.1);
}

TEST_F(PerformanceTest, TheLaunchIsMarkedOnce) {
  EXPECT_EQ(PerformanceTracker::GetEngineAppLaunchTime(), 0);
  clock.Advance(2);
  const float launch = PerformanceTracker::MarkAppLaunch();
  clock.Advance(2);
  EXPECT_EQ(PerformanceTracker::MarkAppLaunch(), launch);
  // One line for asking before the mark, one for marking a second time.
  EXPECT_EQ(log.Lines().size(), 2);
}

}  // namespace
}  // namespace core
