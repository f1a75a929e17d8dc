#include "engine/scene/World.h"
#include "framework/FrameworkTest.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/services/SessionProperties.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

class ApplicationUserDetectTest : public framework::FrameworkTest {
 protected:
  void Play(double seconds) {
    clock.Advance(seconds);
    RunFrames(3);
  }
  void Launch() {
    Start();
    LoggingTcrHelper::Instance().Init();
    engine::SceneObject::Create("User").Add<ApplicationUserDetect>();
    Play(0);
  }
  static void Leave() { engine::World::NotifyPause(true); }
  void ComeBackAfter(double seconds) {
    clock.Advance(seconds);
    engine::World::NotifyPause(false);
  }

  engine::FakeClock clock;
};

TEST_F(ApplicationUserDetectTest, CountsSessionsAndOnlyTheTimeThatWasPlayed) {
  Launch();
  EXPECT_EQ(Saved::SessionCount(), 1);
  Play(100);
  Leave();
  EXPECT_EQ(Saved::TotalPlayTime(), 100);
  ComeBackAfter(3600);
  EXPECT_EQ(Saved::SessionCount(), 2);
  EXPECT_EQ(Saved::SessionCountToday(), 2);
  Play(20);
  EXPECT_EQ(ApplicationUserDetect::TotalPlayedTime(), 120);
  Leave();
  ComeBackAfter(86400);
  EXPECT_EQ(Saved::SessionCountToday(), 1);
  Play(5);
  Leave();
  clock.Advance(50);
  End();  // by the system, while it is in the background
  Start();
  EXPECT_EQ(Saved::TotalPlayTime(), 125);
  EXPECT_EQ(Saved::OfflineTimer(), engine::Clock::UtcNow());
}

}  // namespace
}  // namespace game
