#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/liveevents/LiveEventAccessButton.h"
#include "game/liveevents/LiveEventAssetLoader.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/Product.h"
#include "game/stage/StageEvents.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

constexpr const char* kEvents =
    "pk_key,is_enable,event_name,start_date,end_date,stage_num\n"
    "1,1,RocketDiner,2024-01-01,2024-01-04,1000\n2,1,GhostGarden,2024-01-04,2024-01-08,1001\n";

// Of two events that follow each other, the first one is on.
class LiveEventManagerTest : public ConfigTest {
 protected:
  LiveEventManagerTest() {
    Apply({{"LiveEventConfig", kEvents}});
    backend = [](const engine::HttpQuery&) {
      return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
    };
    AskForTime();
    SaveDataManager::Instance().AddPlayerProperties(GameConfigTable::LiveEventUnlockNode());
  }
  void Begin() {
    LiveEventAssetLoader::Instance().Init();
    Events().CheckIfInit();
    WaitSomeSeconds();
  }
  void AskForTime() {
    framework::ServerTimeHelper::Instance().GetServerTime();
    RunFrames(2);
  }
  void WaitSomeSeconds() { RunFrames(40); }
  static LiveEventManager& Events() { return LiveEventManager::Instance(); }
  static void Go(LoadSceneType from, LoadSceneType to) {
    framework::EventCenter::PostEvent(OnChangePlaceEvent{.From = from, .To = to});
  }

  engine::FakeClock clock;
};

TEST_F(LiveEventManagerTest, TheNextEventWaitsUntilThePlayerHasLeftTheStoreOfTheLast) {
  Begin();
  ASSERT_TRUE(Events().IsEventStarted());
  EXPECT_EQ(Events().CurrentEventName(), "RocketDiner");
  Go(LoadSceneType::CurrentMap, LoadSceneType::LiveEvent);
  Events().ChangeMoneyAmount(70, true, false);
  SaveDataManager::Instance().IncrementUpgradeCounts(MapName::LiveEvent);
  clock.Advance(engine::TimeSpan::FromDays(4));
  AskForTime();
  WaitSomeSeconds();
  EXPECT_FALSE(Events().IsEventStarted());
  EXPECT_EQ(Events().CurrentEventName(), "RocketDiner");
  Events().ChangeMoneyAmount(5, true, false);
  EXPECT_EQ(Events().MoneyAmount(), 75);
  EXPECT_EQ(LiveEventMoney("RocketDiner1000").LifeTimeAmount(), 70);

  Go(LoadSceneType::LiveEvent, LoadSceneType::CurrentMap);
  WaitSomeSeconds();
  ASSERT_TRUE(Events().IsEventStarted());
  EXPECT_EQ(Events().CurrentEventName(), "GhostGarden");
  EXPECT_EQ(Events().MoneyAmount(), 0);
  EXPECT_EQ(SaveDataManager::Instance().GetStoreUpgradeCount(MapName::LiveEvent), 0);
}

TEST_F(LiveEventManagerTest, EnergyThatIsPaidForLaterIsAsMuchAsWasBought) {
  Begin();
  const ProductRules& energy = *ProductKind::Find("energy");
  const int before = Events().TotalEnergy();
  const Product bought = energy.all().front();
  Apply({{"LiveEventConfig", kEvents}, {"EnergyIap", "pk_key,rewardAmount,product_id\n0,3,another\n"}});
  energy.grant(bought);
  EXPECT_EQ(Events().TotalEnergy(), before + 20);
}

TEST_F(LiveEventManagerTest, BeginsOnceItsThingsHaveArrived) {
  const auto content = engine::Content::Folder();
  engine::Content::SetFolder(folders.Path());
  Begin();
  EXPECT_FALSE(Events().IsEventStarted());
  engine::Content::SetFolder(content);
  for (int i = 0; i < 8; ++i) WaitSomeSeconds();
  EXPECT_TRUE(Events().IsEventStarted());
}

// The menu's buttons are gone while the player drives through the town.
TEST_F(LiveEventManagerTest, TheCountdownGoesOnAfterItsButtonWasAway) {
  Begin();
  auto& button =
      *engine::Blueprint::Parse(
           "object Button\n  Rect\n  Label\n  LiveEventAccessButton liveEventTimerText=self\n", "button")
           ->Copy()
           .Find<LiveEventAccessButton>();
  RunFrames(2);
  const std::string before = button.liveEventTimerText->Text;
  button.Owner().SetActive(false);
  RunFrames(2);
  button.Owner().SetActive(true);
  clock.Advance(engine::TimeSpan::FromHours(5));
  AskForTime();
  WaitSomeSeconds();
  EXPECT_NE(button.liveEventTimerText->Text, before);
}

// Its shop is open for a day longer, also for whoever gets that far only then.
TEST_F(LiveEventManagerTest, ItsMoneyIsShownAlsoWhenTheEventIsOver) {
  engine::Blueprint::Parse("object Interface\n  Canvas\n  object Hud from hud/bars\n", "hud")->Copy();
  RunFrames(2);
  clock.Advance(engine::TimeSpan::FromHours(7 * 24 + 5));
  AskForTime();
  Begin();
  ASSERT_TRUE(Events().IsInEventShopPeriod());
  Events().ChangeMoneyAmount(75, true, false);
  CurrencyUIController& bars = *CurrencyUIController::Instance();
  bars.ShowUI(CurrencyType::LE_money, false);
  EXPECT_EQ(bars.lEMoneyUI->currencyText->Text, "75");
}

}  // namespace
}  // namespace game
