#include "game/ads/AdsEvents.h"
#include "game/ads/BannerPreloadConfigTable.h"
#include "game/ads/InterstitialIntervalConfigTable.h"
#include "game/boosts/CommercialBreakRewardConfigTable.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/growth/PrestigeSystemConfigTable.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/pass/BattlePassConfigTable.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/quests/DailyQuestConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/RollingOfferConfigsTable.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/StoreResourcePackTable.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/PopupConfigTable.h"
#include "game/tables/SledDevicesTable.h"
#include "game/tables/UIConfigTable.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

using RowTableTest = ConfigTest;

TEST_F(RowTableTest, AnUnreadableRowIsLoggedAndLeftOut) {
  Apply(
      {{"RollingOfferConfigs",
        "pk_key,img_type,value,is_free\na,\"0,2\",\"500,3,9\",1\nb,\"0,2\",500,0\nc,,1,0\nd,1,7,\ne,9,7,0\n"},
       {"InterstitialIntervalConfig", "pk_key,start_from,interval\n0,0,10\n1,5,x\n3,9,30\n"}});

  const auto& offers = RollingOfferConfigsTable::Instance().DataList();
  ASSERT_EQ(offers.size(), 2);
  ASSERT_EQ(offers[0]->rewardInfos.size(), 2);
  EXPECT_EQ(offers[0]->rewardInfos[1].RewardType, RollingRewardType::DoubleIncome);
  EXPECT_EQ(offers[0]->rewardInfos[1].Value, 3);
  EXPECT_EQ(offers[1]->key, "d");
  const std::string log = TakeLog();
  EXPECT_NE(log.find("RollingOfferConfigsTable: Parse Error! key=b,error="), std::string::npos) << log;
  EXPECT_NE(log.find("RollingOfferConfigsTable: Parse Error! key=c,error="), std::string::npos) << log;
  EXPECT_NE(log.find("RollingOfferConfigsTable: Parse Error! key=e,error="), std::string::npos) << log;

  // A key that is missing takes no other row away.
  const auto& intervals = InterstitialIntervalConfigTable::Instance().DataList();
  ASSERT_EQ(intervals.size(), 3);
  EXPECT_EQ(intervals[1]->StartCount, 5);
  EXPECT_EQ(intervals[1]->Interval, 0);
  EXPECT_EQ(intervals[2]->Key, 3);
  EXPECT_NE(TakeLog().find("InterstitialIntervalConfigTable: Parse Error! key=2,error="), std::string::npos);
}

TEST_F(RowTableTest, ACellThatMakesNoSenseIsNamedAndItsDefaultCounts) {
  Apply({{"PlayerUpgradeConfig", "pk_key,stack_value,stack_require\n0,0,0\n1,2000000000,5\n2,7,5\n"},
         {"AnimalMachineConfig",
          "pk_key,Store,Key,UpgradePrice,StackValue,SpeedValue\na,2,7,\"1,2\",\"0,5\",\"-1,2\"\n"},
         {"PrestigeRewards", "pk_key,gem_reward,cash_reward,max_income,plot_price_multiplier\n0,x,5,9,1\n"},
         {"UserInterfaceConfig", "pk_key,value\nConsumeUiTextFullColor,green\n"},
         {"RemodelConfig", "pk_key,node_capacity,max_customers\nstore1_0,1.25,0\n"},
         {"GameConfig", "pk_key,value\nMaxConcurrentCustomerNum,-1\nPlayerMovementSpeed,nan\n"}});
  EXPECT_EQ(PlayerUpgradeConfig::Instance().PlayerUpgradeConfigData()->stackValues,
            (std::vector{3, 1000, 7}));
  const auto mill = AnimalMachineConfigTable::Instance().TryGetData("2_7");
  EXPECT_EQ(mill->StackValue(), 3);
  EXPECT_EQ(mill->SpeedValue(), 1);
  const auto remodel = RemodelConfigTable::Instance().GetData(MapName::Map1_FarmersMarket, 0);
  EXPECT_EQ(remodel->node_capacity, 1.25f);
  EXPECT_EQ(remodel->max_customers, 8);
  EXPECT_EQ(PrestigeSystemConfigTable::Instance().GetGemReward(MapName::Map1_FarmersMarket), 20);
  EXPECT_EQ(UIConfigTable::ConsumeUiTextFullColor(), "0.9,0.9,0.9");
  EXPECT_EQ(GameConfigTable::MaxConcurrentCustomerNum(), 8);
  EXPECT_EQ(GameConfigTable::PlayerMovementSpeed(), 250);
  const std::string log = TakeLog();
  for (const auto* cell :
       {"PlayerUpgradeConfig.0, column = stack_value", "PlayerUpgradeConfig.1, column = stack_value",
        "AnimalMachineConfig.a, column = StackValue", "AnimalMachineConfig.a, column = SpeedValue",
        "RemodelConfig.store1_0, column = max_customers", "PrestigeRewards.0, column = gem_reward",
        "UserInterfaceConfig.ConsumeUiTextFullColor, column = value",
        "GameConfig.MaxConcurrentCustomerNum, column = value"}) {
    EXPECT_NE(log.find(cell), std::string::npos) << cell << log;
  }
}

TEST_F(RowTableTest, AnUpdateBringsNewRecordsAndLeavesTheOldOnesAlone) {
  const auto before = HatConfigTable::Instance().GetHatData(0);
  const std::string name = before->ItemName;
  Apply({{"HatConfig",
          "pk_key,itemName,itemRarity,eventNames\nx,Crown,0,-\ny,Odd,7,\nz,Cap,3,\"Spring,Summer\"\n"}});
  const HatConfigTable& hats = HatConfigTable::Instance();
  EXPECT_EQ(before->ItemName, name);
  EXPECT_EQ(hats.GetHatData(2)->ItemName, "Cap");
  EXPECT_EQ(hats.GetHatData(3), nullptr);
  EXPECT_EQ(hats.GetHatData(2)->EventNames, (std::vector<std::string>{"Spring", "Summer"}));
  EXPECT_TRUE(hats.GetHatData(0)->EventNames.empty());
  EXPECT_EQ(hats.GetRarityList(ItemRarity::Legendary)->size(), 1);
  EXPECT_TRUE(hats.GetRarityList(ItemRarity::Epic)->empty());
  EXPECT_FALSE(hats.GetRarityList(ItemRarity::Invalid));
  EXPECT_EQ(hats.GetRarityOrder(), (std::vector{0, 1, 2})) << "what has no rarity is common";
}

TEST_F(RowTableTest, OfTwoRowsWithTheSameKeyTheFirstOneCounts) {
  Apply({{"PetConfig", "pk_key,type,stack_amount\na,11,2\nb,11,5\nc,,1\n"},
         {"BannerPreloadConfig", "pk_key,ID,RefreshRate\na,x,10\nb,,20\nc,x,30\nd,y,\n"}});
  EXPECT_EQ(PetConfigTable::Instance().GetPetData(11)->StackAmount, 2);
  EXPECT_NE(TakeLog().find("PetConfigTable: Parse Error! key=b,error="), std::string::npos);
  EXPECT_EQ(PetConfigTable::Instance().GetPetData(999)->getBuffAmountText(), "+1");
  EXPECT_EQ(BannerPreloadConfigTable::Instance().GetBannerNetworkRefreshRateMap(),
            (engine::OrderedMap<std::string, int>{{"x", 10}, {"y", 15}}));
}

TEST_F(RowTableTest, PerksReadAsTheyAreShown) {
  HatData hat;
  hat.BuffType = UpgradeType::MOVE_MENT_SPEED;
  hat.BuffValue = 0.15f;
  EXPECT_EQ(hat.getBuffAmountText(), "+15%");
  hat.BuffValue = 0.125f;
  EXPECT_EQ(hat.GetItemBuffLocalizedInfo(), "+12.5% walking speed");
  hat.BuffValue = 0;
  EXPECT_EQ(hat.GetItemBuffLocalizedInfo(), "");
  EXPECT_EQ(HatData().GetItemBuffLocalizedInfo(), "");  // it has none at all
}

TEST_F(RowTableTest, CommercialBreaksPayWithinTheirLimits) {
  Apply({{"CommercialBreakRewardConfig", "pk_key,min_value,max_value\n0,3,5\n1,100,100\n"}});
  const auto& table = CommercialBreakRewardConfigTable::Instance();
  std::set<int> seen;
  for (int i = 0; i < 200; ++i) seen.insert(table.GetRandomRewardMoney());
  EXPECT_EQ(seen, (std::set{3, 4, 5}));
  EXPECT_EQ(table.DataList()[1]->GetValue(), 100);
}

TEST_F(RowTableTest, LevelsAlternateBetweenStackAndSpeed) {
  Apply({{"AnimalMachineConfig",
          "pk_key,Store,Key,NameKey,UpgradePrice,Category,Type,StackValue,SpeedValue\n"
          "a,2,7,Mill,\"1,2,3,4,5,6\",3,5,\"10,11,12\",\"1,1.5,2\"\nb,2,8,Cow,1,2,1001,,1\n"},
         {"HRWorkerConfig",
          "pk_key,Store,Key,UpgradePrice,Type,RequireNode\na,1,1000,\"1,2\",6,-\nb,1,1001,1,-1,\n"}});
  AnimalMachineConfigTable& table = AnimalMachineConfigTable::Instance();
  EXPECT_TRUE(table.GetAnimalDataList(MapName::Map2_Bakery)->empty());
  EXPECT_FALSE(table.GetAnimalDataList(MapName::Map1_FarmersMarket));
  const auto mill = table.TryGetData("2_7");
  ASSERT_TRUE(mill);
  EXPECT_EQ(table.GetMachineDataList(MapName::Map2_Bakery)->at(0), mill);
  std::string levels;
  for (int level = 0; level <= 6; ++level) {
    levels +=
        engine::Format("{0} {1} {2}g, ", mill->StackValue(), mill->SpeedValue(), mill->GetGemUpgradePrice());
    mill->Upgrade();
  }
  EXPECT_EQ(levels, "10 1 1g, 11 1 1g, 11 1.5 2g, 12 1.5 2g, 12 2 3g, 12 2 3g, 12 2 4g, ");

  const auto& workers = HRWorkerConfig::Instance().AllWorkerData();
  ASSERT_EQ(workers.size(), 2);
  EXPECT_EQ(workers[0]->AppearanceType(), HRWorkerType::C);
  EXPECT_EQ(workers[1]->AppearanceType(), HRWorkerType::A);
  EXPECT_TRUE(workers[0]->canUnlock());
  EXPECT_FALSE(workers[1]->canUnlock());  // an empty node is never bought

  // A machine that is gone from the table still stands in the store.
  Apply({{"AnimalMachineConfig", "pk_key,Store,Key,UpgradePrice,StackValue,SpeedValue\na,1,1,1,1,1\n"}});
  EXPECT_EQ(table.TryGetData("2_7"), mill);
  EXPECT_FALSE(table.GetMachineDataList(MapName::Map2_Bakery));
}

TEST_F(RowTableTest, QuestsAreKeptByDifficultyAndType) {
  Apply({{"DailyQuestConfig",
          "pk_key,type,quest_count,reward_type,reward_count,difficulty\na,6,2,0,5,1\nb,6,9,0,5,1\nc,7,1,0,5,"
          "\n"}});
  const DailyQuestConfigTable& quests = DailyQuestConfigTable::Instance();
  EXPECT_EQ(quests.GetQuestData(Difficulty::Medium, DailyQuestType::CarOrder)->QuestCount, 2);
  EXPECT_EQ(quests.GetQuestData(Difficulty::Medium, DailyQuestType::CollectCash), nullptr);
  EXPECT_TRUE(quests.GetQuestList(Difficulty::Hard)->empty());
  EXPECT_FALSE(quests.GetQuestList(Difficulty::Invalid));
}

TEST_F(RowTableTest, SeasonsBeginAtADateAndKeepTheirTracks) {
  const auto start = [this](const std::string& text) {
    Apply({{"BattlePassConfig", "pk_key,value\nbattlePassStartDate," + text + "\n"},
           {"BattlePassRewardTrackConfig",
            "pk_key,premium_reward_type,premium_reward_value,require_medals\na,2,50,10\nb,1,1000,20\nc,2,100,"
            "\n"}});
    const engine::DateTime date = BattlePassConfigTable::BattlePassStartDate();
    return date == engine::DateTime::Max() ? "never" : date.Format("yyyy-MM-dd HH:mm:ss");
  };
  EXPECT_EQ(start("2024-5-1"), "2024-05-01 00:00:00");
  EXPECT_EQ(start("2024-05-01 08:30"), "2024-05-01 08:30:00");
  EXPECT_EQ(start("2024-05-01 08"), "2024-05-01 08:00:00");
  for (const auto* text : {"2024-05", "2024-05-01 08:30:00:00", "2024-13-01", "soon", ""}) {
    EXPECT_EQ(start(text), "never") << text;
  }

  const auto& tracks = BattlePassRewardTrackConfigTable::Instance();
  EXPECT_EQ(tracks.GetPremiumRewardValueAmount(BattlePassRewardType::GEM), 150);
  EXPECT_EQ(tracks.MaxMedalNum(), std::numeric_limits<int>::max());
  EXPECT_EQ(tracks.GetRewardTrack(3), nullptr);
  Apply({});
  EXPECT_EQ(tracks.RewardTrackNum(), 3);
}

TEST_F(RowTableTest, WhoeverOwnsNoAdsIsOfferedAnotherPack) {
  struct Widget : engine::Object {
    int refreshes = 0;
    void Refresh() { ++refreshes; }
  } widget;
  framework::EventCenter::RegisterEvent<UpdateResourcePackInfoEvent, &Widget::Refresh>(&widget);
  Apply({{"EnableFeature", "pk_key,value\nEnableOtherResourcePackVersions,2\n"},
         {"StoreResourcePack", "pk_key,Cash\na,1\nb,2\n"}});
  const StoreResourcePackTable& packs = StoreResourcePackTable::Instance();
  EXPECT_EQ(packs.CurrentResourcePackData()->cash, 1);
  EXPECT_EQ(packs.CurrentResourcePackData()->IapPriceText(), "$2.99");
  PlayerPrefsProperties::HasNoAds.Set(true);
  framework::EventCenter::PostEvent(NoAdsEvent{});
  EXPECT_EQ(widget.refreshes, 1);
  EXPECT_EQ(packs.CurrentResourcePackData()->cash, 2);
}

TEST_F(RowTableTest, RowsAreFoundByTheirNames) {
  Apply({{"PopupConfig", "pk_key,close_mode\nSettings,1\nRateMe,0\n"},
         {"SLEDDevicesList", "pk_key,MinStorageMB\nBrick 1,big\n"}});
  EXPECT_FALSE(PopupConfigTable::Instance().IsCloseByTapOutside(PopUpType::Settings));
  EXPECT_TRUE(PopupConfigTable::Instance().IsCloseByTapOutside(PopUpType::RateMe));
  EXPECT_TRUE(PopupConfigTable::Instance().IsCloseByTapOutside(PopUpType::Store));
  const auto device = SledDevicesTable::Instance().GetSledDevicesList().at(0);
  EXPECT_EQ(device->Model, "Brick 1");
  EXPECT_EQ(device->Ram, 3072);
  EXPECT_EQ(device->MinStorageMB, std::numeric_limits<int>::max());

  Apply({{"RemodelConfig", "pk_key,max_customers\nstore3_2,9\nstore6_2,11\n"}});
  const RemodelConfigTable& remodel = RemodelConfigTable::Instance();
  EXPECT_EQ(remodel.GetData(MapName::Map3_ClothingShop, 2)->max_customers, 9);
  EXPECT_EQ(remodel.GetData(MapName::Map7_CandyStore, 2)->max_customers, 11);
  TakeLog();
  EXPECT_EQ(remodel.GetData(MapName::Map3_ClothingShop, 6), nullptr);
  EXPECT_EQ(TakeLog(), "> RemodelConfig : star index wrong !! MapName= Map3_ClothingShop, Level= 6\n");
  EXPECT_EQ(remodel.GetMaxCustomer(MapName::Map3_ClothingShop, 2), 8);  // while nothing can be built anew
}

}  // namespace
}  // namespace game
