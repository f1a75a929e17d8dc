/*
 * Feeds the helper a small table of games through the fake backend, then checks whose turn it is,
 * who is left out and what the store address looks like.
 */
#include "framework/CrossPromoFlightTable.h"
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"
#include "game/services/CrossPromoHelper.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

using framework::CrossPromoType;

class CrossPromoHelperTest : public framework::FrameworkTest {
 protected:
  void Download(const std::string& rows) {
    framework::FlightWriter writer(false);
    writer.AddTable("games",
                    "appName,title,priority,frequency,device,tagline,videoUrl,clickUrl,verifySchema,type,"
                    "imageUrl\n" +
                        rows,
                    "test");
    // The reply is written now and held by value, since the writer is gone when this function
    // ends.
    backend = [reply = writer.Write()](const engine::HttpQuery&) { return reply; };
    Start();
    framework::CrossPromoFlightTable::Instance().DownloadFlight();
    RunFrames(2);
    CrossPromoHelper::Instance().CheckData();
  }
};

TEST_F(CrossPromoHelperTest, ShowsEachAsOftenAsItIsToBeAndTheMostImportantFirst) {
  platform::AndroidBridge::Define("com.brimvel.corvex.utils.Utilities")
      .On("isPackageInstalled", [](const std::string& id) { return id == "there"; });
  // The last three have priority 99 and would lead the list if frequency 0, an installed app and
  // the game's own id didn't keep them out.
  Download(
      "b,B,5,1,googleplay,-,-,http%3A%2F%2Fx%3Fid%3Db,s,0,-\n"
      "a,A,9,2,googleplay,-,-,-,s,0,-\n"
      "never,N,99,0,googleplay,-,-,-,s,0,-\n"
      "has,H,99,1,googleplay,-,-,-,there,0,-\n" +
      engine::Device::Current().applicationId + ",Own,99,1,googleplay,-,-,-,s,0,-\n");
  auto& helper = CrossPromoHelper::Instance();
  std::string shown;
  // Here a has priority 9 and frequency 2, b has 5 and 1, so six calls go through the list twice.
  for (int i = 0; i < 6; ++i) shown += helper.GetNextData(CrossPromoType::TitleScreen, false)->appName;
  EXPECT_EQ(shown, "aabaab");
  // No row is of this type, so there is no list to take from.
  EXPECT_EQ(helper.GetNextData(CrossPromoType::Banner, false), nullptr);
  EXPECT_EQ(helper.GetAppData(CrossPromoType::TitleScreen, "never", false), nullptr);

  const std::string address = "http://x?id=b&referrer=utm_source%3D" +
                              engine::Device::Current().applicationId + "%26utm_medium%3Dcross_promo";
  for (int i = 0; i < 2; ++i) {  // another look adds nothing to it
    helper.CheckData();
    EXPECT_EQ(helper.GetAppData(CrossPromoType::TitleScreen, "b", false)->clickUrl, address);
    EXPECT_EQ(helper.GetAppData(CrossPromoType::TitleScreen, "a", false)->clickUrl, "");
  }
}

}  // namespace
}  // namespace game
