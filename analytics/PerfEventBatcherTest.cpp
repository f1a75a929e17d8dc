/*
 * Checks that one batched performance event sums up the frames since launch, and that an empty
 * interval stops further events.
 */
#include "analytics/Advanced.h"
#include "analytics/ClientTest.h"
#include "analytics/PerfEventBatcher.h"

namespace analytics {
namespace {

using Advanced = ZephraCloud::Advanced;
using core::TimeInterval;

TEST_F(ClientTest, SumsUpHowTheGameRuns) {
  Launch();
  Advanced::SetBatchedPerfEventInterval(TimeInterval::OfSeconds(30));
  Run(20, 0.05);
  // Three frames of 0.7 s: they give the three frozen frames and the lowest rate, 1 / 0.7 or about
  // 1.4.
  Run(2.1, 0.7);
  Run(9, 0.1);
  Run(5);
  ZephraCloud::SendLogsNow();
  Run(1);
  ASSERT_EQ(Story(), "s Batched_Perf");
  const engine::Value perf = Events().back()["custom"];
  EXPECT_EQ(perf["recent_frozen_frames"], engine::Value(3));
  EXPECT_NEAR(perf["recent_min_fps"].To<float>(), 1 / 0.7, 0.1);
  EXPECT_GT(perf["recent_average_fps"].To<float>(), 10);
  EXPECT_GT(perf["recent_max_ram"].To<float>(), 1);
  EXPECT_EQ(perf["recent_rv_ad"], engine::Value(false));
  EXPECT_TRUE(perf["current_menu"].IsNone());

  Advanced::SetBatchedPerfEventInterval({});
  Run(60);
  EXPECT_EQ(Story(), "s Batched_Perf");
}

}  // namespace
}  // namespace analytics
