/*
 * Checks that three equal gifts are credited at once but read one after another. A presenter
 * stands in for the device's dialog, counts the notices and keeps the latest answer function for
 * the test to call.
 */
#include "game/hud/RedeemCreditManager.h"
#include "game/save/SaveDataManager.h"
#include "game/services/NativeAlertView.h"
#include "game/tables/ConfigTest.h"
#include "platform/AndroidAlerts.h"

namespace game {
namespace {

using RedeemCreditManagerTest = ConfigTest;

TEST_F(RedeemCreditManagerTest, EachGiftIsReadOfAlsoWhenTwoAreEqual) {
  Start();
  int shownNum = 0;
  platform::AndroidAlerts::Answer note;
  platform::AndroidAlerts::SetPresenter([&](const auto&, const auto& answer) {
    ++shownNum;
    note = answer;
  });
  NativeAlertView::Instance().Init();
  for (int i = 0; i < 3; ++i) RedeemCreditManager::Instance().OnGetRedeemCredit("gem", 100, "");
  EXPECT_EQ(SaveDataManager::Instance().CurrentGem(), 300) << "whether he reads it or not";
  for (int read = 1; read <= 3; ++read) {
    EXPECT_EQ(shownNum, read);
    // Answering runs OnRead, which shows the next notice; after the third the count must stay.
    note(true);
    RunFrames();
  }
  EXPECT_EQ(shownNum, 3);
}

}  // namespace
}  // namespace game
