#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/popups/PopupEvents.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

using framework::EventCenter;

class CurrencyUITest : public ConfigTest {
 protected:
  void Open(bool hasFlyIns, const std::string& flyIn = "hud/fly-in-money") {
    Apply({{"EnableFeature",
            engine::Format("pk_key,value\nEnableCollectCurrencyAnim,{0}\nEnableIapStoreFeature,2\n",
                           hasFlyIns ? 2 : 0)}});
    engine::Blueprint::Parse(engine::Format(R"(
object Interface
  Canvas
  ValueManager
  CurrencyFlyIns collectCurrencyAnimLayer=self
    collectCurrencyAnimRef:
      - hud/fly-in-gem
      - none
      - {0}
  object Hud from hud/bars
)",
                                            flyIn),
                             "hud")
        ->Copy();
    RunFrames(2);
  }
  static std::string Money() { return CurrencyUIController::Instance()->moneyUI->currencyText->Text; }
  static std::string Gems() { return CurrencyUIController::Instance()->gemUI->currencyText->Text; }
  static void Change(int money, bool isNoAnim = false) {
    ValueManager::Instance()->ChangeMoneyAmount(money, isNoAnim);
  }
  int CountFrames(const std::string& until) {
    int frames = 0;
    for (; Money() != until && frames < 300; ++frames) RunFrames();
    return frames;
  }
};

TEST_F(CurrencyUITest, CountsToTheLastOfSeveralAmounts) {
  Open(false);
  Change(1000);
  RunFrames(2);
  EXPECT_EQ(Money(), "247");  // the second step of 123.4
  Change(234);
  EXPECT_NEAR(CountFrames("1,234"), 7, 1);
  Change(-3);
  RunFrames();
  EXPECT_EQ(Money(), "1,233");
  EXPECT_EQ(CountFrames("1,231"), 2);
}

TEST_F(CurrencyUITest, LargeAmountsArriveExactly) {
  Open(false);
  Change(2'000'000'000);
  CountFrames("2,000,000,000");
  Change(-7);
  EXPECT_LT(CountFrames("1,999,999,993"), 12);
}

TEST_F(CurrencyUITest, WaitsForWhatFliesIn) {
  Open(true);
  Change(50);
  RunFrames(4);
  EXPECT_EQ(Money(), "0");
  EXPECT_LT(CountFrames("50"), 40);
  Change(50, /*isNoAnim=*/true);
  EXPECT_LT(CountFrames("100"), 12);
  RunFrames(20);
  EXPECT_EQ(engine::SceneObject::FindByName("FlyIn"), nullptr);
}

// Whatever goes wrong on the way, the player must see what he has.
TEST_F(CurrencyUITest, ShowsAGainThatNothingBrings) {
  for (const char* flyIn : {"none", "ui/bubble"}) {
    Open(true, flyIn);
    Change(50);
    EXPECT_LT(CountFrames("50"), 20) << flyIn;
    End();
    framework::SaveDataHelper::DeleteSaveFile();
  }
  Open(true);
  EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = true, .CurrencyType = CurrencyType::Money});
  Change(50);
  RunFrames(90);
  EXPECT_EQ(Money(), "0");
  EXPECT_LT(CountFrames("50"), 25);
}

TEST_F(CurrencyUITest, AHiddenBarIsRightWhenItComesBack) {
  Open(false);
  CurrencyUIController& bars = *CurrencyUIController::Instance();
  bars.ShowUI(CurrencyType::Money, false);
  ValueManager::Instance()->ChangeGemAmount(7);
  RunFrames(2);
  EXPECT_EQ(Gems(), "0");
  bars.ResetCurrentUIs();
  EXPECT_EQ(Gems(), "7");
  EXPECT_TRUE(bars.isMainCurrencyShow());
  EXPECT_FALSE(bars.isNanoTokenShow());
}

// A box in an event's store shows other bars than the store has.
TEST_F(CurrencyUITest, BarsOfABoxGoWithItUnlessThereIsSomethingToSee) {
  Open(false);
  CurrencyUIController& bars = *CurrencyUIController::Instance();
  bars.ShowUI(CurrencyType::Gem, true);
  for (const bool hasBought : {false, true}) {
    bars.ShowUI(CurrencyType::Money, false);
    if (hasBought) Change(50);
    RunFrames(2);
    bars.ResetCurrentUIsOnceSeen();
    EXPECT_EQ(bars.moneyUI->Owner().IsActive(), hasBought);
  }
  RunFrames(40);
  EXPECT_FALSE(bars.moneyUI->Owner().IsActive());
}

}  // namespace
}  // namespace game
