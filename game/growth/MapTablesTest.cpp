#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/ads/AdConfigTable.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/growth/PrestigeSystemConfigTable.h"
#include "game/growth/StoreConfigTable.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/start/InitManager.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/ItemDataTable.h"
#include "game/tables/LiveEventConfigTable.h"

namespace game {
namespace {

class MapTablesTest : public ConfigTest {
 protected:
  static constexpr const char* kEvents = "pk_key,is_enable,event_name,start_date,end_date\n";

  engine::FakeClock clock;  // noon of the first day of 2024
};

TEST_F(MapTablesTest, TheFirstStoreCanBeBoughtNodeByNode) {
  const MapUnlockConfigTable& graph = MapUnlockConfigTable::Instance();
  ASSERT_EQ(graph.RootKey(), "1_1");
  std::vector<std::string> way{graph.RootKey()};
  int tutorial = 0;
  for (size_t i = 0; i < way.size(); ++i) {
    const auto node = graph.TryGetUnlockConfigData(way[i]);
    ASSERT_TRUE(node) << way[i];
    EXPECT_GT(node->Price(), 0) << way[i];
    // Nobody has to watch a video to get on.
    EXPECT_TRUE(node->NodeUnlockMethod == NodeUnlockMethod::Money || node->NextNodeList.empty()) << way[i];
    EXPECT_NE(node->BuyItemType, BuyObjectType::INVALID) << way[i];
    if (i < 3) tutorial += node->Price();
    for (const std::string& next : node->NextNodeList) AddOnce(way, next);  // some wait for two others
  }
  EXPECT_EQ(way.size(), graph.DataList().size());
  EXPECT_GE(way.size(), 20);
  EXPECT_LE(tutorial, 15);  // all that a player begins with; nothing is earned before these stand
}

TEST_F(MapTablesTest, GraphsAreLinkedByWhatTheirNodesRequire) {
  Apply({{"LiveEventConfig", std::string(kEvents) + "a,1,Spring,2023-12-31,2024-01-08\n"},
         {"LE_SpringMapUnlockConfig",
          "pk_key,node_key,required_node,buy_item_type,price\n1,a,-,building,10\n2,b,a,Store,x\n3,c,\"a,,b\","
          "2,5\n"
          "4,b,\" a,b\",,5\n5,e,,,5\n7,d,a,,5\n"}});
  MapUnlockConfigTable& graph = MapUnlockConfigTable::Instance();
  TakeLog();
  graph.ParseLiveEvent();
  EXPECT_NE(TakeLog().find("MapUnlockConfigTable: Parse Error!! mapName=LiveEvent,key = 6,error="),
            std::string::npos);
  ASSERT_EQ(graph.DataList().size(), 6);  // a key that is missing takes no other row away
  EXPECT_EQ(graph.RootKey(), "a");
  const auto a = graph.TryGetUnlockConfigData("a");
  EXPECT_EQ(a->NextNodeList, (std::vector<std::string>{"b", "c", "b", "d"}));
  EXPECT_EQ(a->BuyItemType, BuyObjectType::Building);
  EXPECT_EQ(graph.TryGetUnlockConfigData("b"), graph.DataList()[1]);
  EXPECT_EQ(graph.DataList()[1]->BasePrice, 1);
  EXPECT_EQ(graph.DataList()[2]->BuyItemType, BuyObjectType::MartExpansion);
  EXPECT_EQ(graph.DataList()[2]->RequiredNodeList, (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(graph.DataList()[3]->BuyItemType, BuyObjectType::INVALID);
}

// One wrong cell, and nobody would ever get past it.
TEST_F(MapTablesTest, AGraphWithADeadEndGivesWayToTheGamesOwn) {
  const std::string head = "pk_key,node_key,required_node,buy_item_type\n";
  const struct {
    std::string rows;
    std::string root;
  } cases[] = {
      {"1,1_2,-,Building\n2,1_6,1_2,Worker\n3,1_4,1_6,Building\n", "1_2"},
      {"1,1_2,-,Building\n2,1_6,1_2,Wroker\n3,1_4,1_6,Building\n", "1_2"},  // what it is stands in the scene
      {"1,1_2,-,Building\n3,1_4,1_6,Building\n4,1_3,1_2,Building\n", "1_1"},  // a row left out
      {"1,1_2,-,Building\n2,1_6,99,Worker\n3,1_4,1_6,Building\n", "1_1"},     // an unknown name
      {"1,1_2,-,Building\n2,1_6,1_4,Worker\n3,1_4,1_6,Building\n", "1_1"},    // each waits for the other
      {"1,,-,Building\n2,,1_2,Worker\n3,,1_6,Building\n", "1_1"},             // no names at all
      {"1,1_2,,Building\n2,1_6,1_2,Worker\n3,1_4,1_6,Building\n", "1_1"},     // nothing to begin with
      {"1,1_2,,Building\n2,1_6,,Worker\n3,1_4,,Building\n", "1_1"}};  // nor anything that waits for it
  const size_t helpers = HRWorkerConfig::Instance().DataList().size();
  for (const auto& [rows, root] : cases) {
    Apply({{"Map1UnlockConfig", head + rows}});
    EXPECT_EQ(HRWorkerConfig::Instance().DataList().size(), helpers) << "who waits for a thing of the store";
    const MapUnlockConfigTable& graph = MapUnlockConfigTable::Instance();
    EXPECT_EQ(graph.RootKey(), root) << rows;
    EXPECT_EQ(MapUnlockConfigTable::GetUnlockConfigDataList(MapName::Map1_FarmersMarket)->at(0)->NodeKey,
              root);
    EXPECT_EQ(graph.DataList()[0]->NodeUnlockMethod, NodeUnlockMethod::Money);  // whatever the table forgets
  }
}

// Whoever hasn't updated gets the table of a later version, too.
TEST_F(MapTablesTest, WhatOnlyALaterVersionHasAPlaceForIsLeftOut) {
  Apply(
      {{"Map1UnlockConfig",
        "pk_key,node_key,required_node,buy_item_type,node_unlock_method\n1,1_1,-,Building,0\n"
        "2,1_98,1_1,Rocket,0\n3,1_99,\"1_1,1_98\",Building,0\n4,1_2,1_99,Building,2\n5,1_3,1_2,Building,0\n"},
       {"Map1UpgradeConfig", "pk_key,node_key,stack_require,stack_value,category\n1,1_99,5,\"3,4\",1\n"},
       {"AnimalMachineConfig",
        "pk_key,Store,Key,UpgradePrice,StackValue,SpeedValue\n1,1,99,5,3,1\n2,1,14,5,3,1\n3,11,4,5,3,1\n"},
       {"HRWorkerConfig", "pk_key,Store,Key,RequireNode,UpgradePrice\n1,11,1000,-,5\n2,1,1000,-,5\n"},
       {"StoreConfig", "pk_key,store_name\n" +
                           [] {
                             std::string rows;
                             for (int i = 0; i < 12; ++i) rows += engine::Format("{0},Store\n", i);
                             return rows;
                           }()},
       {"AdConfigs", "pk_key,value\nIntUnlockPlot,1_99\n"}});
  std::string graph;
  for (const auto& node : MapUnlockConfigTable::Instance().DataList()) {
    graph += node->NodeKey + ":" + engine::Join(node->RequiredNodeList, ",") + " ";
    EXPECT_EQ(node->NodeUnlockMethod, NodeUnlockMethod::Money) << "the town knows no energy";
  }
  EXPECT_EQ(graph, "1_1: 1_2:1_1 1_3:1_2 ");
  EXPECT_FALSE(MapUpgradeConfigTable::Instance().TryGetData("1_99"));
  const auto& machines = AnimalMachineConfigTable::Instance().DataList();
  ASSERT_EQ(machines.size(), 1);  // and none is there twice
  EXPECT_EQ(machines[0]->ID(), "1_14");
  ASSERT_EQ(HRWorkerConfig::Instance().DataList().size(), 1);
  EXPECT_EQ(StoreConfigTable::Instance().LastMap(), MapName::Map10_EggSandwichStore);
  EXPECT_EQ(AdConfigTable::IntUnlockPlot(), AdConfigTable::IntUnlockPlot.Default());
}

TEST_F(MapTablesTest, NoTableTakesAwayWhoeverWasHired) {
  Start();
  SaveDataManager::Instance().AddPlayerProperties("1_1001");
  Apply({{"HRWorkerConfig", "pk_key,Store,Key,RequireNode,UpgradePrice\n1,1,1000,-,\n2,1,101,-,5\n"}});
  std::vector<std::string> workers;
  for (const auto& worker : HRWorkerConfig::Instance().DataList()) workers.push_back(worker->ID());
  EXPECT_EQ(workers, (std::vector<std::string>{"1_1000", "1_101", "1_1001"}));
  EXPECT_FALSE(HRWorkerConfig::Instance().DataList()[0]->isMaxLevel()) << "whose prices are missing";
}

TEST_F(MapTablesTest, NoTableTakesAwayWhatAStoreCantDoWithout) {
  Apply({{"ItemData", "pk_key,price\n10,0\n13,\n14,20\n999,0\n"},
         {"StoreConfig", "pk_key,store_name,start_money\n0,One,0\n1,Two,0\n2,Three,500\n"},
         {"LiveEventConfig", std::string(kEvents) + "a,1,GhostGarden,2023-12-31,2024-01-08\n"}});
  std::vector<int> prices;
  for (const int item : {10, 13, 14, 999}) prices.push_back(ItemDataTable::Instance().Find(item)->Price);
  EXPECT_EQ(prices, (std::vector{0, 7, 20, 0}));   // free, which a slip doesn't make them
  EXPECT_TRUE(ItemDataTable::Instance().Find(2));  // and none gets lost
  std::vector<int> startMoney;
  for (const auto& store : StoreConfigTable::Instance().DataList()) startMoney.push_back(store->StartMoney);
  EXPECT_EQ(startMoney, (std::vector{0, 200, 500}));

  const std::string head = "pk_key,node_key,required_node,buy_item_type,type_enum,node_unlock_method\n";
  Apply({{"LiveEventConfig", std::string(kEvents) + "a,1,GhostGarden,2023-12-31,2024-01-08\n"},
         {"Map1UnlockConfig", head + "1,1_1,-,0,0,0\n2,1_6,1_1,Worker,,0\n3,1_7,1_6,Building,,1\n"},
         {"LE_GhostGardenMapUnlockConfig", head + "1,402_1,-,Building,0,0\n2,402_14,402_1,Building,0,0\n"}});
  std::string nodes;
  for (const MapName map : {MapName::Map1_FarmersMarket, MapName::LiveEvent}) {
    const auto graph = MapUnlockConfigTable::GetUnlockConfigDataList(map).value();
    for (const auto& node : graph) {
      nodes += engine::Format("{0}:{1}/{2}/{3} ", node->NodeKey, node->BuyItemType, node->WorkerType,
                              node->NodeUnlockMethod);
    }
  }
  EXPECT_EQ(nodes,
            "1_1:Building/Shelver/Money 1_6:Worker/Cashier/Money 1_7:Building/Shelver/Rv "
            "402_1:Building/Shelver/Energy 402_14:Building/Shelver/Money ");
  EXPECT_NE(TakeLog().find("Map1UnlockConfig.1, column = buy_item_type"), std::string::npos);
}

// Everything for 1 would be no game. That a row more shifts the others changes nothing.
TEST_F(MapTablesTest, AThingKeepsItsPriceAndItsNameWhereATableHasNone) {
  Apply({});
  const auto own = MapUnlockConfigTable::GetUnlockConfigDataList(MapName::Map1_FarmersMarket).value();
  const std::string head = "pk_key,node_key,required_node,buy_item_type,item_name,";
  const std::string rows =
      "1,1_1,-,Building,CashRegister,{0}\n2,1_99,1_1,Building,CornBooth,{0}\n3,1_4,1_1,Building,Tomatto,{0}"
      "\n";
  for (const auto& [column, cell, price] :
       {std::tuple{"prize", "7", own[3]->BasePrice}, {"price", "x", own[3]->BasePrice}, {"price", "0", 0}}) {
    Apply({{"Map1UnlockConfig", head + column + "\n" + engine::Format(rows, cell)}});
    const MapUnlockConfigTable& graph = MapUnlockConfigTable::Instance();
    EXPECT_EQ(graph.TryGetUnlockConfigData("1_4")->BasePrice, price) << column << cell;
    EXPECT_EQ(graph.TryGetUnlockConfigData("1_4")->ItemName, own[3]->ItemName);
  }
}

// Whoever has a thing keeps its upgrades, also where a later table takes it for another one, misspells its
// name or its prices, or leaves it out.
TEST_F(MapTablesTest, NoTableTakesUpgradesAway) {
  const auto read = [] {
    std::map<std::string, std::pair<UpgradeCategory, int>> upgrades;
    const auto rows = MapUpgradeConfigTable::GetUpgradeConfigDataList(MapName::Map5_ArtsAndCrafts).value();
    for (const auto& row : rows) upgrades[row->nodeKey] = {row->Category, row->UpgradeNum()};
    return upgrades;
  };
  Apply({});
  auto own = read();
  Apply({{"Map5UpgradeConfig",
          "pk_key,node_key,stack_require,stack_value,speed_require,category\n"
          "1,5_5,9,\"3,5\",-,0\n2,5_6,-,,-,nobody\n3,5_11,-,,-,3\n4,5_99,9,\"3,5\",-,1\n5,5_14,x,5,-,1\n"}});
  own["5_5"].second = 1;
  own["5_6"].second = own["5_11"].second = 0;
  EXPECT_EQ(read(), own);
  const std::string log = TakeLog();
  for (const auto* cell : {"Map5UpgradeConfig.4, column = node_key, error = there is no 5_99",
                           "Map5UpgradeConfig.5, column = stack_require"}) {
    EXPECT_NE(log.find(cell), std::string::npos) << cell << log;
  }
}

TEST_F(MapTablesTest, AStoreThatNobodyCouldOpenOpensWithTheLastThingBefore) {
  Apply({{"Map1UnlockConfig",
          "pk_key,node_key,required_node,buy_item_type\n1,1_1,-,Building\n2,1_2,1_1,Worker\n"},
         {"StoreConfig", "pk_key,store_name,required_node\n0,One,\n1,Two,1_99\n2,Three,-\n"}});
  const StoreConfigTable& stores = StoreConfigTable::Instance();
  EXPECT_EQ(stores.GetStoreRequiredNode(MapName::Map1_FarmersMarket), "");
  EXPECT_EQ(stores.GetStoreRequiredNode(MapName::Map2_Bakery), "1_2");
  EXPECT_EQ(stores.GetStoreRequiredNode(MapName::Map3_ClothingShop), "-");  // closed, and meant to be
}

TEST_F(MapTablesTest, ALiveEventKeepsItsGraphWhenTheConfigurationChanges) {
  const auto apply = [this](const std::string& root) {
    const std::string head = "pk_key,node_key,required_node\n";
    Apply({{"LiveEventConfig", std::string(kEvents) + "a,1,Spring,2023-12-31,2024-01-08\n"},
           {"LE_SpringMapUnlockConfig", head + "1," + root + ",-\n"},
           {"Map2UnlockConfig", head + "1,2_1,-\n"}});
  };
  apply("400_1");
  MapUnlockConfigTable& graph = MapUnlockConfigTable::Instance();
  EXPECT_EQ(graph.RootKey(), "1_1");
  graph.ParseLiveEvent();
  EXPECT_EQ(graph.RootKey(), "400_1");
  EXPECT_EQ(graph.DataList()[0]->mapParsed, MapName::LiveEvent);
  apply("400_7");
  EXPECT_EQ(graph.RootKey(), "400_7");

  // Nor does a look at another store change what is played.
  EXPECT_EQ(MapUnlockConfigTable::GetUnlockConfigDataList(MapName::Map2_Bakery)->at(0)->NodeKey, "2_1");
  EXPECT_EQ(graph.RootKey(), "400_7");

  Apply({});  // the event is taken off while it is played
  EXPECT_EQ(graph.RootKey(), "400_7");
  EXPECT_FALSE(InitManager::IsFlightBroken());
}

TEST_F(MapTablesTest, UpgradesAreCountedForTheWholeStore) {
  Apply({{"Map1UpgradeConfig",
          "pk_key,node_key,stack_require,stack_value,speed_require,speed_value,category,type_enum\n"
          "1,1_7,\"10,20\",\"3,5,8\",5,\"1,1.5\",1,2\n2,-,1,1,-,-,0,0\n3,1_7,1,1,-,-,1,0\n4,1_8,,1,-,-,1,0\n"
          "5,1_9,-,-,-,-,3,1\n6,1_10,1,\"4,5\",-,2,1,0\n7,1_11,1,-,-,-,1,0\n"},
         {"AnimalMachineConfig",
          "pk_key,Store,Key,NameKey,UpgradePrice,Category,Type,StackValue,SpeedValue\n"
          "1,1,14,Chicken,\"150,450\",2,1000,\"3,5\",\"1,1.4\"\n"},
         {"PlayerUpgradeConfig", "pk_key,stack_value,stack_require\n0,3,9\n1,4,0\n2,6,50\n"}});
  PlayerPrefsProperties::SetStackLevel("1_7", 1);
  MapUpgradeConfigTable& table = MapUpgradeConfigTable::Instance();
  EXPECT_EQ(table.TotalUpgradeNum(), 4);
  EXPECT_EQ(table.UpgradedNum(), 1);
  const auto worker = table.TryGetData("1_7");
  EXPECT_EQ(worker->WorkerType, WorkerType::Farmer);
  EXPECT_EQ(worker->GetStackValue(-1), 3);
  EXPECT_EQ(worker->GetStackValue(1), 5);
  EXPECT_EQ(worker->GetStackValue(9), 8);
  EXPECT_EQ(worker->GetSpeedValue(9), 1.5f);
  EXPECT_EQ(table.TryGetData("1_8"), nullptr);
  EXPECT_EQ(table.TryGetData("1_11"), nullptr);
  EXPECT_EQ(table.TryGetData("1_10")->GetStackValue(1), 5);
  EXPECT_TRUE(table.TryGetData("1_10")->speedValues.empty());

  table.AddUpgradeAvailable("1_7");
  table.AddUpgradeAvailable("1_9");  // which has no levels
  EXPECT_TRUE(table.IsUpgradeAvailable(UpgradeCategory::Worker));
  EXPECT_FALSE(table.IsUpgradeAvailable(UpgradeCategory::Machine));
  table.RemoveUpgradeAvailable(UpgradeCategory::Worker);
  EXPECT_FALSE(table.IsUpgradeAvailable(UpgradeCategory::Worker));
  table.AddUpgradeAvailable("1_14");  // whose levels stand in the other table
  EXPECT_TRUE(table.IsUpgradeAvailable(UpgradeCategory::Animal));

  for (const char* node : {"1_7", "1_14"}) SaveDataManager::Instance().AddPlayerProperties(node);
  EXPECT_EQ(table.UpgradesLeft(UpgradeCategory::Worker), 2);
  EXPECT_EQ(table.UpgradesLeft(UpgradeCategory::Animal), 2);
  EXPECT_EQ(table.UpgradesLeft(UpgradeCategory::Machine), 0);

  PlayerPrefsProperties::SetStackLevel("1_7", 2);
  EXPECT_FALSE(worker->IsMaxLevel());
  PlayerPrefsProperties::SetSpeedLevel("1_7", 1);
  EXPECT_TRUE(worker->IsMaxLevel());

  const auto& player = PlayerUpgradeConfig::Instance().PlayerUpgradeConfigData();
  EXPECT_EQ(player->stackValues, (std::vector{3, 4, 6}));
  EXPECT_EQ(player->stackRequires, (std::vector{0, 50}));
}

TEST_F(MapTablesTest, EventsFollowTheCalendar) {
  Apply({{"LiveEventConfig", std::string(kEvents) +
                                 "a,1,Past,2023-12-01,2023-12-31 18\nb,1,Older,2023-11-01,2023-11-08\n"
                                 "c,1,Now,2024-01-01 12:00,2024-01-02\nd,1,Next,2024-02-01,2024-02-08\n"
                                 "e,0,Off,2023-12-31,2024-01-08\nf,1,,2023-12-31,2024-01-08\n"
                                 "g,1,Endless,2024-01-01,\nh,1,Odd,2024-02-30,2024-03-01\n"}});
  LiveEventConfigTable& events = LiveEventConfigTable::Instance();
  EXPECT_EQ(events.CurrentEventData()->EventName, "Now");
  EXPECT_EQ(events.PreviousEventData()->EventName, "Endless");  // without an end it is over
  EXPECT_EQ(events.NextEventData()->EventName, "Next");
  EXPECT_EQ(events.GetAvailableRemoteEvents(), (std::vector<std::string>{"Past", "Now", "Next"}));
  EXPECT_EQ(events.DataList().size(), 6);

  clock.Advance(engine::TimeSpan::FromDays(2));
  events.UpdateEventDatas();
  EXPECT_EQ(events.CurrentEventData(), nullptr);
  EXPECT_EQ(events.PreviousEventData()->EventName, "Now");
  EXPECT_EQ(events.GetAvailableRemoteEvents(), std::vector<std::string>{"Next"});

  Apply({{"LiveEventConfig",
          "pk_key,is_enable,event_name,start_date,end_date,gem_rewards,gem_ranks\n"
          "a,1,Spring,2024-01-01,2024-01-08,nobody,\"1,x\"\n"}});
  ASSERT_TRUE(events.CurrentEventData());
  EXPECT_EQ(events.CurrentEventData()->GetGemReward(1), 0);
}

TEST_F(MapTablesTest, EventRewardsDependOnTheRank) {
  LiveEventData event;
  event.gemRanks = {1, 3, 10};
  event.gemRewards = {500, 300, 100};
  event.outfitRewardId = 4;
  event.outfitRank = 3;
  std::string rewards;
  for (const int rank : {-1, 0, 1, 2, 4, 10, 11}) {
    rewards += engine::Format("{0}/{1} ", event.GetGemReward(rank), event.GetOutfitRewardIdByRank(rank));
  }
  EXPECT_EQ(rewards, "0/-1 500/4 500/4 300/4 100/-1 100/-1 0/-1 ");
}

TEST_F(MapTablesTest, StoresStandInTheirOrder) {
  Apply({{"StoreConfig",
          "pk_key,store_name,required_node,start_money,unlock_price\n0,One,,,\n1,Two,1_12,40,100\n2,Three,2_"
          "9,,\n"}});
  const StoreConfigTable& stores = StoreConfigTable::Instance();
  EXPECT_EQ(stores.LastMap(), MapName::Map3_ClothingShop);
  EXPECT_EQ(stores.GetStoreStartMoney(MapName::Map2_Bakery), 40);
  EXPECT_EQ(stores.GetStoreStartMoney(MapName::Map4_Cafe), 0);
  EXPECT_EQ(stores.GetStoreRequiredNode(MapName::Map3_ClothingShop), "2_9");

  SaveDataManager::Instance().SetMoneyAmount(101);
  EXPECT_FALSE(stores.CheckNextMapUnlockAndAffordable());
  SaveDataManager::Instance().AddPlayerProperties("1_12");
  EXPECT_TRUE(stores.CheckNextMapUnlockAndAffordable());
  SaveDataManager::Instance().SetMoneyAmount(100);
  EXPECT_FALSE(stores.CheckNextMapUnlockAndAffordable());  // something must be left
}

// How far a store has grown is told by how much was bought there, of nodes and of better workers, animals and
// machines.
TEST_F(MapTablesTest, EveryStoreCanGrowToTheFull) {
  const engine::LogCapture log;  // of rows that are missing
  const auto countLevels = [](const auto& rows, MapName store) {
    int count = 0;
    for (const auto& row : rows) count += row->Map() == store ? row->TotalLevel() : 0;
    return count;
  };
  const PrestigeSystemConfigTable& prestige = PrestigeSystemConfigTable::Instance();
  for (const auto& store : StoreConfigTable::Instance().DataList()) {
    if (store->MaxIncome == 0) continue;  // it isn't in the town
    int count = countLevels(HRWorkerConfig::Instance().DataList(), store->Map) +
                countLevels(AnimalMachineConfigTable::Instance().DataList(), store->Map);
    const auto nodes = MapUnlockConfigTable::GetUnlockConfigDataList(store->Map).value();
    for (const auto& node : nodes) count += node->BuyItemType != BuyObjectType::Store;
    if (!AnimalMachineConfigTable::IsUsedIn(store->Map)) {
      const auto rows = MapUpgradeConfigTable::GetUpgradeConfigDataList(store->Map).value();
      for (const auto& row : rows) count += row->UpgradeNum();
    }
    EXPECT_GE(store->IncomePerUnlock * count, store->MaxIncome) << store->StoreName;
    EXPECT_GE(prestige.GetIncomePerUnlcok(store->Map) * count, prestige.GetMaxIncome(store->Map))
        << store->StoreName;
  }
  EXPECT_EQ(log.Text(engine::LogLevel::Error), "");
}

}  // namespace
}  // namespace game
