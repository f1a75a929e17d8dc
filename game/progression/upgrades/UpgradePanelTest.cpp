#include "engine/base/Text.h"
#include "engine/scene/Blueprint.h"
#include "game/ads/RvButtonUI.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/popups/MenuEntry.h"
#include "game/progression/AffordableUpgrades.h"
#include "game/progression/HireHint.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/progression/upgrades/UpgradePanelElement.h"
#include "game/progression/upgrades/UpgradePanelElementV3.h"
#include "game/progression/upgrades/WorkerUpgradeElement.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/office/HRRoomControl.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/tables/ConfigTest.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/LocalizationSettingsManager.h"
#include "game/wallet/ValueManager.h"
#include "game/wardrobe/CustomizeScrollRect.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

class UpgradePanelTest : public ConfigTest {
 protected:
  UpgradePanelTest() {
    tables = {
        {"EnableFeature", "pk_key,value\nEnableNewOnboarding,2\n"},
        {"PlayerUpgradeConfig", "pk_key,stack_value,stack_require\n0,3,0\n1,4,0\n2,5,60\n3,7,-2\n"},
        {"AnimalMachineConfig",
         "pk_key,Store,Key,NameKey,UpgradePrice,Category,Type,StackValue,SpeedValue\n"
         "1,1,11,WheatMill,\"40,70,110\",3,5,\"3,5,7\",\"1,1.3\"\n"},
        {"Map4UpgradeConfig",
         "pk_key,name_key,node_key,stack_require,stack_value,speed_require,speed_value,category,type_enum\n"
         "1,WheatMill,4_11,40,\"3,5\",20,\"1,1.3\",3,5\n"},
        {"HRWorkerConfig",
         "pk_key,Store,Key,NameKey,UnlockPrice,UnlockGemPrice,UpgradePrice,Type,UnlockPrestigeCondiction,"
         "RequireNode\n1,1,1000,A,30,3,\"40,70\",0,0,-\n2,1,1001,B,30,3,\"40,70\",0,1,-\n"},
    };
  }

  void Open(int money, int playerLevel = 1) {
    Apply(tables);
    Saved::PlayerStackUpgradeLevel.Set(playerLevel);
    SaveDataManager::Instance().AddPlayerProperties("1_11");
    engine::Blueprint::Parse(
        "object Interface\n  Canvas\n  PopupPool\n  ValueManager\n  object Panel from popups/upgrade on\n",
        "panel")
        ->Copy();
    Purse().ChangeMoneyAmount(money);
    RunFrames(12);
  }
  static ValueManager& Purse() { return *ValueManager::Instance(); }
  static int Money() { return SaveDataManager::Instance().CurrentMoney(); }
  static UpgradePanel& Panel() { return *UpgradePanel::Instance(); }
  template <class Row>
  static std::vector<Row*> Rows() {
    return Panel().Owner().FindAll<Row>(true);
  }
  static UpgradePanelElement& PlayerRow() { return *Rows<UpgradePanelElement>().front(); }
  bool IsOpen() {
    RunFrames(8);
    return UpgradePanel::Instance();
  }

  std::map<std::string, std::string> tables;
};

TEST_F(UpgradePanelTest, HoldsANewPlayerUntilHisFirstUpgradeWhichIsFree) {
  Open(0, 0);
  EXPECT_TRUE(Panel().workers.dot->IsActiveSelf());
  Panel().OnClickCloseButton();
  ASSERT_TRUE(IsOpen());
  EXPECT_FALSE(Rows<WorkerUpgradeElement>().front()->cashUnlockButton->Interactable);
  PlayerRow().OnStackCurrencyButtonClick();
  EXPECT_EQ(Saved::PlayerUpgradeInHandCapacity(), 4);
  EXPECT_FALSE(IsOpen());
}

// The old onboarding doesn't lead to it, but everything that is sold there is needed all the same.
TEST_F(UpgradePanelTest, HasItsButtonWhereverThereIsAnOffice) {
  const auto entry = std::ranges::find(MenuEntry::All(), "Upgrades", &MenuButton::name);
  for (const char* onboarding : {"0", "2"}) {
    tables["EnableFeature"] = engine::Format("pk_key,value\nEnableNewOnboarding,{0}\n", onboarding);
    Apply(tables);
    HRSystemManager::Instance().CheckIfCurrentStoreEnableHR();
    EXPECT_FALSE(entry->isShown());
    engine::SceneObject::Create("Office").Add<HRRoomControl>();
    EXPECT_TRUE(entry->isShown()) << onboarding;
    End();
    Start();
  }
}

TEST_F(UpgradePanelTest, LetsAPlayerGoWhoCannotPayForIt) {
  for (const std::string price : {"20", "-1"}) {  // a video, which there may not be
    tables["PlayerUpgradeConfig"] = "pk_key,stack_value,stack_require\n0,3,0\n1,4," + price + "\n";
    Open(19, 0);
    Panel().OnClickCloseButton();
    EXPECT_FALSE(IsOpen()) << price;
    End();
  }
}

TEST_F(UpgradePanelTest, TakesThePriceOnceAndNothingForAVideo) {
  Open(100);
  UpgradePanelElement& row = PlayerRow();
  EXPECT_TRUE(row.StackNormalButton()->Interactable);
  row.OnStackCurrencyButtonClick();
  EXPECT_EQ(Money(), 40);
  EXPECT_TRUE(row.stack.rvButton->Owner().IsActive());
  row.OnStackCurrencyButtonClick();  // this step is sold for a video only
  EXPECT_EQ(Saved::PlayerStackUpgradeLevel(), 2);
  Purse().ChangeRvTicketAmount(1);
  row.OnStackRvButtonClick();
  EXPECT_EQ(Saved::PlayerStackUpgradeLevel(), 3);
  EXPECT_EQ(SaveDataManager::Instance().CurrentRvTicket(), 0);
  EXPECT_EQ(Money(), 40);
  EXPECT_EQ(row.stack.currencyText->Text, "MAX");
  EXPECT_FALSE(row.StackNormalButton()->Interactable);
}

TEST_F(UpgradePanelTest, TakesThePricesThatItShowsThoughTheConfigurationHasChanged) {
  Open(1000);
  for (auto& [name, table] : tables)
    table = engine::Replace(engine::Replace(table, "40,", "400,"), ",60", ",600");
  tables["HRWorkerConfig"] = engine::Replace(tables["HRWorkerConfig"], ",30,", ",300,");
  Apply(tables);
  PlayerRow().OnStackCurrencyButtonClick();
  Rows<UpgradePanelElementV3>().front()->OnCashUpgradeClick();
  Rows<WorkerUpgradeElement>().front()->OnCashHireClick();
  EXPECT_EQ(Money(), 1000 - 60 - 40 - 30);
}

TEST_F(UpgradePanelTest, SaysThatSomethingIsFreeInTheLanguageThatWasChosenMeanwhile) {
  Open(0, 0);
  engine::SceneObject::Create("Languages").Add<LocalizationSettingsManager>();
  EXPECT_EQ(PlayerRow().stack.currencyText->Text, "Free");
  LocalizationHelperBase::SetCurrentLanguage(BvLanguage::French);
  RunFrames(3);
  EXPECT_EQ(PlayerRow().stack.currencyText->Text, "Gratuit");
}

// It comes back, but not to whoever has followed it and hired nobody.
TEST_F(UpgradePanelTest, AFingerLeadsWhoeverLetsAHelperWaitToHim) {
  tables["HRWorkerConfig"] += "3,1,1002,C,30,3,\"40,70\",0,0,-\n";  // the one before him isn't there yet
  Open(100);
  const auto isShownAfter = [](int seconds) {
    bool isShown = false;
    for (int i = 0; i < seconds; ++i) isShown = HireHint::Wait(1);
    return isShown;
  };
  EXPECT_TRUE(isShownAfter(2)) << "the first one at once";
  HRSystemManager::Instance().UnlockWorker("1_1000");
  EXPECT_FALSE(isShownAfter(29));
  HireHint::OnListOpened();
  EXPECT_FALSE(HireHint::IsAbout("1_1002")) << "he came for something else";
  EXPECT_FALSE(isShownAfter(29));
  EXPECT_TRUE(isShownAfter(2));
  EXPECT_FALSE(isShownAfter(30)) << "he has seen it";
  EXPECT_TRUE(isShownAfter(60));
  HireHint::OnListOpened();
  EXPECT_TRUE(HireHint::IsAbout("1_1002"));
  for (int i = 0; i < 60; ++i) ASSERT_FALSE(isShownAfter(10));
}

// What was paid and what it was for must never be remembered without each other.
TEST_F(UpgradePanelTest, KeepsWhatWasBoughtAndPaidWhenTheGameIsKilled) {
  Open(1000);
  PlayerRow().OnStackCurrencyButtonClick();
  UpgradePanelElementV3& mill = *Rows<UpgradePanelElementV3>().front();
  mill.OnCashUpgradeClick();
  RunFrames();
  End();
  Start();
  EXPECT_EQ(Saved::PlayerStackUpgradeLevel(), 2);
  EXPECT_EQ(SaveDataManager::Instance().GetNodeLevel("1_11"), 1);
  EXPECT_EQ(Money(), 1000 - 60 - 40);
}

TEST_F(UpgradePanelTest, SellsAsMuchAsTheRedDotOnItsButtonSays) {
  Open(29);
  EXPECT_EQ(AffordableUpgrades::Count(), 0);
  for (const auto& [gain, count] :
       {std::pair(1, 1), {10, 2}, {20, 3}}) {  // somebody new, the mill, the player
    Purse().ChangeMoneyAmount(gain);
    EXPECT_EQ(AffordableUpgrades::Count(), count) << Money();
    RunFrames(6);
    EXPECT_TRUE(Panel().workers.dot->IsActiveSelf());
    EXPECT_FALSE(Panel().animals.dot->IsActiveSelf());
    EXPECT_EQ(Panel().machines.dot->IsActiveSelf(), count > 1) << Money();
  }
  EXPECT_TRUE(AffordableUpgrades::IsFirstHire());
  Rows<WorkerUpgradeElement>().front()->OnCashHireClick();
  EXPECT_EQ(AffordableUpgrades::Count(), 0);
  Purse().ChangeMoneyAmount(1000);
  EXPECT_FALSE(AffordableUpgrades::IsFirstHire());
}

TEST_F(UpgradePanelTest, OpensWhereSomethingCanBeBought) {
  struct Case {
    int money;
    bool hasHired;
    bool isAtTop;
  };
  // A finger is about the first one whom he can hire, who stands last here.
  for (const auto& [money, hasHired, isAtTop] :
       {Case(29, false, true), {30, false, false}, {60, false, false}, {60, true, true}}) {
    std::string& workers = tables["HRWorkerConfig"] =
        "pk_key,Store,Key,UnlockPrice,UpgradePrice,RequireNode\n";
    for (int i = 1; i <= 9; ++i) workers += engine::Format("{0},1,{0},{1},40,-\n", i, i < 9 ? 900 : 30);
    if (hasHired) SaveDataManager::Instance().AddPlayerProperties("1_1");
    Open(money);
    RunFrames(12);
    EXPECT_EQ(Panel().workerScrollRect->Position().y > 0.99f, isAtTop) << money;
    End();
    Start();
  }
}

TEST_F(UpgradePanelTest, CountsWorkersOfStoresWithoutAnOfficeToo) {
  tables["GameConfig"] = "pk_key,value\nHRSystemEnableStore,2\n";
  tables["Map1UpgradeConfig"] =
      "pk_key,name_key,node_key,stack_require,stack_value,speed_require,speed_value,category,type_enum\n"
      "1,Shelver,1_11,30,\"3,5\",20,\"1,1.3\",1,0\n"
      "2,Shelver,1_12,30,\"3,5\",20,\"1,1.3\",1,0\n";
  Open(19);
  EXPECT_EQ(AffordableUpgrades::Count(), 0);
  Purse().ChangeMoneyAmount(1);
  EXPECT_EQ(AffordableUpgrades::Count(), 1);  // the other one isn't bought yet
}

TEST_F(UpgradePanelTest, HiresWorkersAndThenMakesThemBetter) {
  Open(29);
  ASSERT_EQ(Rows<WorkerUpgradeElement>().size(), 1u);  // the other one needs a store of a higher level
  WorkerUpgradeElement& worker = *Rows<WorkerUpgradeElement>().front();
  EXPECT_FALSE(worker.cashUnlockButton->Interactable);
  worker.OnCashHireClick();
  EXPECT_EQ(Money(), 29);
  Purse().ChangeMoneyAmount(41);  // the store goes on earning
  RunFrames();
  EXPECT_TRUE(worker.cashUnlockButton->Interactable);
  worker.OnCashHireClick();
  worker.OnCashUpgradeClick();
  EXPECT_EQ(Money(), 0);
  EXPECT_EQ(SaveDataManager::Instance().GetNodeLevel("1_1000"), 1);
  EXPECT_FALSE(worker.cashUnlockButton->Owner().IsActive());
  Purse().ChangeGemAmount(1);
  worker.OnGemUpgradeClick();
  EXPECT_TRUE(worker.checkImgObj->IsActive());
}

TEST_F(UpgradePanelTest, OffersNobodyForGemsWhoComesForFree) {
  std::string& workers = tables["HRWorkerConfig"];
  workers.replace(workers.find("30,3"), 4, "0,0");
  Open(0);
  const WorkerUpgradeElement& worker = *Rows<WorkerUpgradeElement>().front();
  EXPECT_TRUE(worker.cashUnlockButton->Interactable);
  EXPECT_FALSE(worker.gemUnlockButton->Owner().IsActive());
}

// An update may come at any time, and brings new rows for what stands in the store already.
TEST_F(UpgradePanelTest, MakesAMachineBetterAtOnceAfterAnUpdateOfTheConfiguration) {
  for (const auto& [map, key] :
       {std::pair(MapName::Map1_FarmersMarket, "1_11"), {MapName::Map4_Cafe, "4_11"}}) {
    auto before = tables;
    before.erase("PlayerUpgradeConfig");
    Apply(before);
    Saved::CurrentMap.Set(map);
    auto& machine = *engine::Blueprint::Parse(engine::Format("object Mill\n"
                                                             "  ConsumeUIRequirements\n"
                                                             "  FoodProcessor Key={0} ProduceItemId=12\n"
                                                             "    consumeUiRequirements: self\n",
                                                             key),
                                              "machine")
                         ->Copy()
                         .Find<FoodProcessor>();
    machine.Init();
    EXPECT_EQ(machine.stackValue, 3) << key;
    SaveDataManager::Instance().AddPlayerProperties(key);
    Open(1000);
    if (map == MapName::Map1_FarmersMarket) {
      Rows<UpgradePanelElementV3>().front()->PressUpgrade();
    } else {
      for (NodeUpgradeRow* row : Rows<NodeUpgradeRow>()) {
        if (row->Category() == UpgradeCategory::Machine) row->PressUpgrade(UpgradeTrack::Stack);
      }
    }
    EXPECT_EQ(machine.stackValue, 5) << key;
    End();
    Start();
  }
}

}  // namespace
}  // namespace game
