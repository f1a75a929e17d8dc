#pragma once

#include <string>
#include <string_view>

namespace game {

enum class MapName : int;

// The tables of the remote configuration, by the names that the backend gives them. Each is a file of that
// name in `content/tables/`.
struct FlightTable {
  static constexpr std::string_view AD_CONFIGS = "AdConfigs";
  static constexpr std::string_view BANNER_PRELOAD_CONFIG = "BannerPreloadConfig";
  static constexpr std::string_view CAR_DELIVERY_CONFIG = "CarDeliveryConfig";
  static constexpr std::string_view DAILY_SPIN_CONFIG = "DailySpinConfig";
  static constexpr std::string_view GAME_CONFIG = "GameConfig";
  static constexpr std::string_view ENABLE_FEATURE = "EnableFeature";
  static constexpr std::string_view HAT_CONFIG = "HatConfig";
  static constexpr std::string_view OUTFIT_CONFIG = "OutfitConfig";
  static constexpr std::string_view ITEM_DATA = "ItemData";
  static constexpr std::string_view ITEM_DELIVERY_CONFIG = "ItemDeliveryConfig";
  static constexpr std::string_view RV_BOOSTER_CONFIG = "RvBoosterConfig";
  static constexpr std::string_view COMEBACK_REWARD_CONFIG = "ComebackRewardConfig";
  static constexpr std::string_view STORE_BATTLE_PASS = "StoreBattlePass";
  static constexpr std::string_view BATTLE_PASS_CONFIG = "BattlePassConfig";
  static constexpr std::string_view BATTLE_PASS_REWARD_TRACK_CONFIG = "BattlePassRewardTrackConfig";
  static constexpr std::string_view ENERGY_IAP_CONFIG = "EnergyIap";
  static constexpr std::string_view HRWorkerConfig = "HRWorkerConfig";
  static constexpr std::string_view AnimalMachineConfig = "AnimalMachineConfig";
  static constexpr std::string_view UI_CONFIG = "UserInterfaceConfig";
  static constexpr std::string_view STORE_CONFIG = "StoreConfig";
  static constexpr std::string_view ROLLING_OFFER_CONFIGS = "RollingOfferConfigs";
  static constexpr std::string_view INTERSTITIAL_INTERVAL_CONFIG = "InterstitialIntervalConfig";
  static constexpr std::string_view PLAYER_UPGRADE_CONFIG = "PlayerUpgradeConfig";
  static constexpr std::string_view FORBIDDEN_WORDS = "ForbiddenWords";
  static constexpr std::string_view PET_CONFIG = "PetConfig";
  static constexpr std::string_view STORE_STARTER_PACK = "StoreStarterPack";
  static constexpr std::string_view STORE_RESOURCE_PACK = "StoreResourcePack";
  static constexpr std::string_view STORE_GEMS = "StoreGems";
  static constexpr std::string_view STORE_PET = "StorePet";
  static constexpr std::string_view STORE_RV_SKIP_TICKET = "StoreRvSkipTicket";
  static constexpr std::string_view STORE_INSTANT_MONEY = "StoreInstantMoney";
  static constexpr std::string_view TENJIN_LOG_CONFIG = "TenjinLogConfig";
  static constexpr std::string_view PRESTIGE_REWARDS = "PrestigeRewards";
  static constexpr std::string_view LIVE_EVENT_CONFIG = "LiveEventConfig";
  static constexpr std::string_view WARDROBE_BOX_CONFIG = "WardrobeBoxConfig";
  static constexpr std::string_view WARDROBE_ITEM_LIST = "WardrobeItemList";
  static constexpr std::string_view VIDEO_BOX_CONFIG = "VideoBoxConfig";
  static constexpr std::string_view VIDEO_BOX_ITEM_LIST = "VideoBoxItemList";
  static constexpr std::string_view PET_BOX_CONFIG = "PetBoxConfig";
  static constexpr std::string_view PET_BOX_ITEM_LIST = "PetBoxItemList";
  static constexpr std::string_view REMODEL_CONFIG = "RemodelConfig";
  static constexpr std::string_view REMODEL_BUILD_TIMER_CONFIG = "RemodelBuildTimerConfig";
  static constexpr std::string_view SLED_DEVICES_LIST = "SLEDDevicesList";
  static constexpr std::string_view COMMERCIAL_BREAK_REWARD_CONFIG = "CommercialBreakRewardConfig";
  static constexpr std::string_view DAILY_QUEST_CONFIG = "DailyQuestConfig";
  static constexpr std::string_view POPUP_CONFIG = "PopupConfig";
  static constexpr std::string_view IN_APP_PRODUCT_CONFIG = "InAppProductConfig";
  static constexpr std::string_view SAND_TIMER_CONFIG = "SandTimerConfig";

  // "Map1UnlockConfig" for the first store.
  static std::string GetMapUnlockTable(MapName map);
  static std::string GetMapUpgradeTable(MapName map);
  // Those of a live event, by its name.
  static std::string GetLiveEventUnlockTable(const std::string& eventName);
  static std::string GetLiveEventUpgradeTable(const std::string& eventName);

  static constexpr bool IsLeMap(MapName map) { return static_cast<int>(map) > 49; }
};

}  // namespace game
