/*
 * Goes through the whole start on a fake clock while outside services or calls to the Android
 * bridge fail. Each round has to bring the end callback and OnStartAdsEvent exactly once and leave
 * ZephraHelper initialised. StartAndWait drives the clock and the frames, and Told reads what a
 * service was told.
 */
#include "engine/base/Files.h"
#include "framework/FrameworkTest.h"
#include "game/services/ConsentEvents.h"
#include "game/services/CorvexPlugin.h"
#include "game/services/ZephraHelper.h"
#include "platform/AndroidBridge.h"
#include "platform/OutsideService.h"

namespace game {
namespace {

// Stands outside the fixture because the listener is a plain function; std::exchange takes the
// count and sets it to 0 for the next round.
int adStarts = 0;

void CountAdStart() {
  ++adStarts;
}
const framework::Hears<OnStartAdsEvent, &CountAdStart> hearsOfAds;

class CorvexPluginTest : public framework::FrameworkTest {
 protected:
  // How often the start has come to its end, after so many seconds.
  int StartAndWait(double seconds) {
    Start();
    int ends = 0;
    CorvexPlugin::InitAll([&] { ++ends; });
    // Small steps with frames after each let waiting tasks see the time pass bit by bit, not in
    // one leap.
    for (double passed = 0; passed < seconds; passed += 0.1) {
      clock.Advance(0.1);
      RunFrames();
    }
    return ends;
  }
  std::string Told(const char* service) {
    const std::string path = engine::Files::Join(engine::Folders::Data(), std::string(service) + ".jsonl");
    // No file stands for nothing told, so the search in the text fails instead of the reading.
    return engine::Files::IsFile(path) ? engine::Files::ReadText(path) : "";
  }

  engine::FakeClock clock;
};

TEST_F(CorvexPluginTest, ComesToItsEndOnceWhateverAServiceDoes) {
  for (const char* manner : {"well", "late", "silent", "failing", "missing"}) {
    platform::OutsideService("firebase").Manner() = manner;
    platform::OutsideService("tenjin").Manner() = manner;
    EXPECT_EQ(StartAndWait(40), 1) << manner;
    EXPECT_EQ(std::exchange(adStarts, 0), 1) << manner;
    EXPECT_TRUE(ZephraHelper::Instance().IsInit());
    // StartAndWait starts anew for the next manner, so this round is ended first.
    End();
  }
}

TEST_F(CorvexPluginTest, AStepThatFailsKeepsNoOtherFromItsTurn) {
  const auto fail = []() { throw std::runtime_error("broken"); };
  platform::AndroidBridge::Define("com.brimvel.CmpConsentSyncPlugin").On("setConsentSyncIdentifier", fail);
  platform::AndroidBridge::Define("com.brimvel.corvex.crashlogger.BvCrashLogger").On("sendQueuedLogs", fail);
  EXPECT_EQ(StartAndWait(20), 1);
  EXPECT_EQ(std::exchange(adStarts, 0), 1);
  EXPECT_TRUE(ZephraHelper::Instance().IsInit());
  EXPECT_NE(TakeLog().find("broken"), std::string::npos);
  EXPECT_NE(Told("tenjin").find("Connect"), std::string::npos);
}

}  // namespace
}  // namespace game
