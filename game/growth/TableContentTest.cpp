#include <set>

#include "engine/scene/Content.h"
#include "framework/FlightHelper.h"
#include "framework/FrameworkTest.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/BannerPreloadConfigTable.h"
#include "game/ads/InterstitialIntervalConfigTable.h"
#include "game/ads/SandTimerConfig.h"
#include "game/boosts/CommercialBreakRewardConfigTable.h"
#include "game/comeback/ComebackRewardConfigTable.h"
#include "game/gacha/GachaData.h"
#include "game/gacha/PetBoxConfig.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/gacha/WardrobeBoxConfig.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/growth/PrestigeSystemConfigTable.h"
#include "game/growth/RemodelBuildTimerConfig.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/StoreConfigTable.h"
#include "game/liveevents/EnergyIapTable.h"
#include "game/pass/BattlePassConfigTable.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/pass/StoreBattlePassTable.h"
#include "game/quests/DailyQuestConfigTable.h"
#include "game/shop/RollingOfferConfigsTable.h"
#include "game/shop/StoreGemsTable.h"
#include "game/shop/StoreInstantMoneyTable.h"
#include "game/shop/StorePetTable.h"
#include "game/shop/StoreResourcePackTable.h"
#include "game/shop/StoreRvSkipTicketTable.h"
#include "game/shop/StoreStarterPackTable.h"
#include "game/spin/DailySpinConfigTable.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/ItemDeliveryConfigTable.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/InAppProductConfig.h"
#include "game/tables/ItemDataTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/PopupConfigTable.h"
#include "game/tables/SledDevicesTable.h"
#include "game/tables/TenjinLogConfigTable.h"
#include "game/tables/UIConfigTable.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {

// All values of these tables, not only those that some code uses already.
template struct AdValues<AdConfigTable>;
template struct BattlePassValues<BattlePassConfigTable>;
template struct CarDeliveryValues<CarDeliveryConfigTable>;
template struct DailySpinValues<DailySpinConfigTable>;
template struct FeatureSwitches<EnableFeatureTable>;
template struct GameValues<GameConfigTable>;
template struct ItemDeliveryValues<ItemDeliveryConfigTable>;
template struct RvBoosterValues<RvBoosterConfigTable>;
template struct SandTimerValues<SandTimerConfig>;
template struct UIValues<UIConfigTable>;
template struct VideoBoxValues<VideoBoxConfig>;
template class GachaBoxConfig<VideoBoxConfig>;
template class GachaBoxConfig<WardrobeBoxConfig>;
template class GachaBoxConfig<PetBoxConfig>;

namespace {

using Names = std::set<std::string, std::less<>>;

// What a maker has misspelled or forgotten: "prize" is read by nobody, "price" is missing.
std::string Compare(const Names& written, const Names& wanted) {
  std::string text;
  for (const std::string& name : written) {
    if (!wanted.contains(name)) text += engine::Format("\"{0}\" is read by nobody, ", name);
  }
  for (const std::string& name : wanted) {
    if (!written.contains(name)) text += engine::Format("\"{0}\" is missing, ", name);
  }
  return text;
}

// Holds what the code reads against what the content has.
class TableContentTest : public framework::FrameworkTest {
 protected:
  template <class Table>
  void Read(Names others = {}) {
    if constexpr (std::derived_from<Table, ValueTable<Table>>) {
      Names keys = std::move(others);
      for (const auto* setting = SettingBase<Table>::Last(); setting; setting = setting->next) {
        setting->Read();
        keys.emplace(setting->key);
      }
      if constexpr (requires { Table::DROP_RATES; }) {
        for (const DropRate& rate : Table::DROP_RATES) keys.insert(rate.Key());
      }
      EXPECT_EQ(Compare(KeysOf(Table::NAME), keys), "") << "content/tables/" << Table::NAME << ".csv";
    } else {
      Table::Instance();
      ReadColumns<typename Table::RowRecord>(Table::NAME);
    }
  }

  template <class Record>
  void ReadColumns(std::string_view table) {
    Names columns;
    for (const auto& column : Record::Columns()) columns.emplace(column.name);
    EXPECT_EQ(Compare(ColumnsOf(table), columns), "") << "content/tables/" << table << ".csv";
  }

  Names KeysOf(std::string_view table) {
    Names keys;
    if (const auto data = Find(table)) {
      for (const auto& row : *data) keys.insert(row.Key());
    }
    return keys;
  }
  Names ColumnsOf(std::string_view table) {
    Names columns;
    if (const auto data = Find(table)) {
      for (const auto& [column, cell] : (*data->begin()).Data()) columns.insert(column);
    }
    return columns;
  }

  Names read;

 private:
  std::shared_ptr<const framework::FlightTableData> Find(std::string_view table) {
    read.emplace(table);
    return framework::FlightHelper::GetTableData(table);
  }
};

TEST_F(TableContentTest, EveryColumnAndKeyIsThereAndRead) {
  framework::GlobalContext::Flight().LoadFlightData();
  TakeLog();
  Read<AdConfigTable>();
  Read<AnimalMachineConfigTable>();
  Read<BannerPreloadConfigTable>();
  Read<BattlePassConfigTable>();
  Read<BattlePassRewardTrackConfigTable>();
  Names storesWithCars;
  for (const std::string& key : KeysOf(CarDeliveryConfigTable::NAME)) {
    if (key.starts_with("Map")) storesWithCars.insert(key);
  }
  Read<CarDeliveryConfigTable>(std::move(storesWithCars));
  Read<ComebackRewardConfigTable>();
  Read<CommercialBreakRewardConfigTable>();
  Read<DailyQuestConfigTable>();
  Read<DailySpinConfigTable>(
      {"moneyPack_1", "moneyPack_2", "rvTicket_1", "moveSpeedIncrease", "doubleEarnedMoney", "moneyPack_3"});
  Read<EnableFeatureTable>();
  Read<EnergyIapTable>();
  // Behind the game's own values stand those that services look up by themselves.
  Read<GameConfigTable>({"interstitialWinInterval", "interstitialLoseTime", "rateMeInitial", "rateMeInterval",
                         "rateMeUpdateInitial", "rateMeUpdateInterval", "DailyNotificationBadgeHour",
                         "Tier1Countries", "Tier2Countries", "Tier3Countries"});
  Read<HRWorkerConfig>();
  Read<HatConfigTable>();
  Read<InAppProductConfig>();
  Read<InterstitialIntervalConfigTable>();
  Read<ItemDataTable>();
  Read<ItemDeliveryConfigTable>();
  Read<LiveEventConfigTable>();
  Read<OutfitConfigTable>();
  Read<PetBoxConfig>();
  Read<PetConfigTable>();
  Read<PlayerUpgradeConfig>();
  Read<PopupConfigTable>();
  Read<PrestigeSystemConfigTable>();
  Read<RemodelBuildTimerConfig>();
  Read<RemodelConfigTable>();
  Read<RollingOfferConfigsTable>();
  Read<RvBoosterConfigTable>();
  Read<SandTimerConfig>();
  Read<StoreBattlePassTable>();
  Read<StoreConfigTable>();
  Read<StoreGemsTable>();
  Read<StoreInstantMoneyTable>();
  Read<StorePetTable>();
  Read<StoreResourcePackTable>();
  Read<StoreRvSkipTicketTable>();
  Read<StoreStarterPackTable>();
  Read<TenjinLogConfigTable>();
  Read<UIConfigTable>();
  Read<VideoBoxConfig>();
  Read<WardrobeBoxConfig>();
  for (const MapName map : StoreConfigTable::Instance().AvailableStores()) {
    MapUnlockConfigTable::Instance().Parse(map);
    MapUpgradeConfigTable::Instance().Parse(map);
    ReadColumns<MapUnlockConfigData>(FlightTable::GetMapUnlockTable(map));
    ReadColumns<MapUpgradeConfigData>(FlightTable::GetMapUpgradeTable(map));
  }
  for (const auto& event : LiveEventConfigTable::Instance().DataList()) {
    ReadColumns<MapUnlockConfigData>(FlightTable::GetLiveEventUnlockTable(event->EventName));
    ReadColumns<MapUpgradeConfigData>(FlightTable::GetLiveEventUpgradeTable(event->EventName));
  }
  for (const auto items : {VideoBoxConfig::ITEMS, WardrobeBoxConfig::ITEMS, PetBoxConfig::ITEMS}) {
    ReadColumns<GachaData>(items);
  }
  EXPECT_EQ(TakeLog(), "");

  Names written{"ForbiddenWords"};  // whose readers are elsewhere
  for (const std::string& file : engine::Content::List("tables", ".csv")) {
    written.insert(std::filesystem::path(file).stem());
  }
  read.insert({"ForbiddenWords"});
  EXPECT_EQ(written, read);
}

}  // namespace
}  // namespace game
