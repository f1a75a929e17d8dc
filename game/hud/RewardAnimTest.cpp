/*
 * Plays three rewards on a real strip, once as a weak device and once as a strong one, and checks
 * both the fullest moment and the end.
 */
#include "engine/scene/Blueprint.h"
#include "engine/ui/Canvas.h"
#include "framework/FrameworkTest.h"
#include "game/hud/RewardAnim.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using RewardAnimTest = framework::FrameworkTest;

TEST_F(RewardAnimTest, ShowsEachRewardWithAPlusBeforeTheNext) {
  Start();
  engine::SceneObject& screen = engine::SceneObject::Create("Screen");
  screen.Add<engine::Canvas>();
  auto& rewards = *engine::Blueprint::GetTemplate("hud/reward-strip")->Copy(&screen).Find<RewardAnim>();
  // Units and pluses are all direct children of the strip, so counting the active ones covers
  // both.
  const auto seen = [&] {
    const auto& parts = rewards.strip->Children();
    return std::ranges::count_if(parts, [](const auto& part) { return part->IsActive(); });
  };
  // Ends with false, so the device isn't left marked as weak.
  for (const bool isWeak : {true, false}) {
    WeakDevice::Set(isWeak);
    bool isOver = false;
    rewards.Play({{AnimRewardType::Money, 500}, {AnimRewardType::Gem, 3}, {AnimRewardType::RvTicket, 1}},
                 {&rewards, [&] { isOver = true; }});
    int64_t most = 0;
    // The limit keeps a callback that never comes from hanging the test. The pops and the 1.5
    // seconds of waiting have to fit into it.
    for (int frame = 0; frame < 400 && !isOver; ++frame) {
      RunFrames(1);
      // The peak is kept because everything is hidden again by the time the callback comes.
      most = std::max<int64_t>(most, seen());
    }
    EXPECT_TRUE(isOver);
    EXPECT_EQ(most, 5);  // three of them, and two between
    EXPECT_EQ(seen(), 0);
  }
}

}  // namespace
}  // namespace game
