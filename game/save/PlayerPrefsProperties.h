#pragma once

#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "framework/SerializableContainers.h"
#include "game/save/SavedValue.h"
#include "game/terms/BattlePassRewardType.h"
#include "game/terms/DailyQuestType.h"
#include "game/terms/Difficulty.h"
#include "game/terms/HatType.h"
#include "game/terms/MapName.h"
#include "game/terms/NanoTokenShopItemType.h"
#include "game/terms/OutfitType.h"
#include "game/terms/PetTypes.h"
#include "game/terms/ResourceType.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {

// ---- values that do more than wait in the save

// Answers from memory, and with the live event while one is played. Another map is told to everybody, once
// its tables are read.
class CurrentMapValue : public SavedValue<MapName> {
 public:
  using SavedValue::SavedValue;
  MapName operator()() const override;
  void Set(const MapName& map) const override;

 private:
  MapName Read() const;
};

// Never negative, and never so high that nobody could have reached it.
class LevelValue : public SavedValue<int> {
 public:
  using SavedValue::SavedValue;
  int operator()() const override;
};

// "Player" and a number, until the player has chosen something.
class PlayerNameValue : public SavedValue<std::string> {
 public:
  using SavedValue::SavedValue;
  std::string operator()() const override;
  void Set(const std::string& name) const override;
};

class TownNameValue : public SavedValue<std::string> {
 public:
  using SavedValue::SavedValue;
  void Set(const std::string& name) const override;
};

// Whoever owns the no-ads product has bought something, and stays so if he loses it.
class HasIapValue : public SavedValue<bool> {
 public:
  using SavedValue::SavedValue;
  bool operator()() const override;
};

// ---- all of them, a line each: the name that the code uses, the key in the save and the default

// A template only so that a file pays for the values it uses, and not for all of them.
template <class Properties>
struct SavedProperties {
  using Bool = const SavedValue<bool>;
  using Int = const SavedValue<int>;
  using Level = const LevelValue;
  using Float = const SavedValue<float>;
  using Date = const SavedValue<engine::DateTime>;
  template <class E>
  using Enum = const SavedValue<E>;
  template <class T>
  using List = const SavedValue<std::vector<T>>;
  template <class K, class V>
  using Dictionary = const SavedValue<engine::OrderedMap<K, V>>;
  template <class K, class V>
  using SerializableDictionary = const SavedValue<framework::SerializableDictionary<K, V>>;

  static constexpr SavedIn OwnFile = SavedIn::OwnFile;

  // ---- currencies; what was spent is 0 or less
  static inline Int Money{"Money"};
  static inline Int Gem{"Gem"};
  static inline Int RvTicket{"RvTicket"};
  static inline Int NanoToken{"NanoToken"};
  static inline Int TotalMoneyGained{"TotalMoneyGained"};
  static inline Int TotalMoneySpent{"TotalMoneySpent"};
  static inline Int TotalRvTicketGained{"TotalRvTicketGained"};
  static inline Int TotalRvTicketSpent{"TotalRvTicketSpent"};
  static inline Int TotalGemGained{"TotalGemGained"};
  static inline Int TotalGemSpent{"TotalGemSpent"};

  // ---- maps and stores
  static inline const CurrentMapValue CurrentMap{"Current_Map", MapName::Map1_FarmersMarket};
  static inline List<MapName> UnlockedMaps{"UnlockedMaps", {MapName::Map1_FarmersMarket}, OwnFile};
  static inline Enum<MapName> UnlockingStore{"UnlockingStore", MapName::None};
  static inline SerializableDictionary<MapName, int> StoreLevel{"StoreLevel", {}, OwnFile};
  static inline SerializableDictionary<MapName, int> StoreUpgradeCounts{"StoreUpgradeCounts", {}, OwnFile};
  static inline SerializableDictionary<MapName, bool> CompleteRewardMap{"CompleteRewardMap", {}, OwnFile};
  static inline SerializableDictionary<MapName, bool> IsCarDeliveryCameraPanDone{
      "IsCarDeliveryCameraPanDone", {}, OwnFile};
  static inline List<MapName> IsStartUpMoneyToken{"IsStartMoneyTaken2", {}, OwnFile};
  static inline List<std::string> StartMoneyPackPickedList{"StartMoneyPackPickedList", {}, OwnFile};
  static inline Int SingleMartExpansionUnlockNum{"SingleMartExpansionUnlockNum"};
  static inline Int TwoMartExpansionUnlockNum{"TwoMartExpnasionUnlockNum"};
  static inline Bool IsFirstMartExpansionUnlocked{"IsFirstMartExpansionUnlocked"};
  static inline Int ExpansionSugarBoothCash{"ExpansionSugarBoothCash"};
  static inline Bool IsTakenMoneyFromCashRegister{"IsTakenMoneyFromCashRegister"};
  static inline Bool IsFirstEnterStore2{"IsFirstEnterStore2", true};

  // ---- idle income and time away
  static inline Dictionary<int, int64_t> StoreIncomeCollectedTime{"StoreIncomeCollectedTime", {}, OwnFile};
  static inline SerializableDictionary<MapName, int> StoreMinCollectedMoney{
      "StoreMinCollectIncome", {}, OwnFile};
  static inline Date OfflineTimer{"offlineTimer", engine::DateTime::Max()};
  static inline Date LastLogoutTime{"LastLogoutTime"};

  // ---- nodes, by their keys
  static inline List<std::string> PlayerProperties{"PlayerProperties", {}, OwnFile};
  static inline Dictionary<std::string, int> ProducedItemNums{"ProducedItemNums", {}, OwnFile};
  static inline Dictionary<std::string, int> RemainAmounts{"RemainAmounts", {}, OwnFile};
  static inline Dictionary<std::string, int> MoneyOnCashRegister{"MoneyOnCashRegister", {}, OwnFile};
  static inline SerializableDictionary<std::string, int> NodeWatchedRvCount{
      "NodeWatchedRvCount", {}, OwnFile};
  static inline SerializableDictionary<std::string, int> NodeUpgradeLevel{"NodeUpgradeLevel"};
  static inline Dictionary<std::string, int> StackLevel{"StackLevel", {}, OwnFile};
  static inline Dictionary<std::string, int> SpeedLevel{"SpeedLevel", {}, OwnFile};
  static inline Dictionary<std::string, int> RemodelStackLevel{"RemodelStackLevel", {}, OwnFile};
  static inline Dictionary<std::string, int> RemodelSpeedLevel{"RemodelSpeedLevel", {}, OwnFile};
  static inline SerializableDictionary<std::string, int> UnlockNodeLevel{"UnlockNodeLevel"};
  static inline SerializableDictionary<std::string, int64_t> ConstructingNodeEndTime{
      "ContructionNodeEndTime"};

  // ---- what the player can do
  static inline Level UserLevel{"UserLevel"};
  static inline Level PlayerStackUpgradeLevel{"PlayerStackUppgradeLevel"};
  static inline Level PlayerUpgradeInHandCapacity{"PlayerUpgradeInHandCapacity", 3};
  static inline Level PlayerIapExtraInHandCapacity{"PlayerIapExtraInHandCapacity"};
  static inline Level PlayerTotalInHandCapacity{"PlayerTotalInHandCapacity", 3};
  static inline Level PlayerSpeedUpgradeLevel{"PlayerSpeedUppgradeLevel"};
  static inline Float PlayerSpeed{"PlayerSpeed", 1};

  // ---- hats, which are also called heads, outfits and pets; 999 stands for none
  static inline Int SelectedHatId{"SelectedHatIndex"};
  static inline Dictionary<int, bool> UnlockedHeadIds{"UnlockedHeadIds", {{0, true}, {999, true}}};
  static inline List<int> HeadIdHaventEquipped{"HeadIdHaventEquipped"};
  static inline Int SelectedOutfitId{"SelectedOutfitId"};
  static inline Dictionary<int, bool> UnlockedOutfitIds{"UnlockedOutfitIds", {{0, true}}};
  static inline List<int> OutfitIdHaventEquipped{"OutfitIdHaventEquipped"};
  static inline Int SelectedPetId{"SelectedPetId", 999};
  static inline Dictionary<int, bool> UnlockedPetIds{"UnlockedPetIds"};
  static inline List<int> PetIdHaventEquipped{"PetIdHaventEquipped"};
  static inline Enum<PetTypes> CurrentPetType{"CurrentPetType", PetTypes::none};
  static inline Bool EnableShowPet{"EnableShowPet"};
  static inline Date OutfitStoreNextRefreshTime{"OutfitStoreNextResetTime"};
  static inline List<NanoTokenShopItemType> DailyOutfitStoreItemTypes{
      "DailyOutfitStoreItemTypes", std::vector(3, NanoTokenShopItemType::Head)};
  static inline List<int> DailyOutfitStoreItemIndex{"DailyOutfitStoreItemIndex", std::vector(3, 0)};

  // ---- sessions
  static inline Int SessionCount{"SessionCount"};
  static inline Int SessionCountToday{"SessionCountToday"};
  static inline Date LastSessionTime{"LastSessionTime", &engine::Clock::UtcNow};
  static inline Date LastLoginDate{"LastLoginDate"};
  static inline Date LastLocalLoginDate{"LastLocalLoginDate"};
  static inline Float TotalPlayTime{"TotalPlayTime"};
  static inline Date LatestUnlockTime{"LatestUnlockTime", &engine::Clock::UtcNow};

  // ---- advertisements that were shown
  static inline Int BannerCount{"BannerCount"};
  static inline Int BannerCountToday{"BannerCountToday"};
  static inline Date LastBannerTime{"LastBannerTime", &engine::Clock::LocalNow};
  static inline Int InterstitialCount{"InterstitialCount"};
  static inline Int InterstitialCountToday{"InterstitialCountToday"};
  static inline Date LastInterstitialTime{"LastInterstitialTime", &engine::Clock::LocalNow};
  static inline Int RVCount{"RVCount"};
  static inline Int RVCountToday{"RVCountToday"};
  static inline Date LastRVTime{"LastRVTime", &engine::Clock::LocalNow};
  static inline Int AudioRvCount{"AudioRvCount"};
  static inline Int AppOpenAdCount{"AppOpenAdCount"};
  static inline Int AppOpenAdCountToday{"AppOpenAdCountToday"};
  static inline Date LastAppOpenAdTime{"LastAppOpenAdTime", &engine::Clock::LocalNow};
  static inline Level IntervalProgress{"IntervalProgress"};
  static inline Bool EnableRvAd{"EnableRvAd", true};
  static inline Bool IsUaAllIapLogged{"IsUaAllIapLogged"};
  static inline Bool IsUaIapLogged{"IsUaIapLogged"};
  static inline Bool IsUaRvLogged{"IsUaRvLogged"};

  // ---- purchases and offers
  static inline Bool HasNoAds{"IsPremium"};
  static inline const HasIapValue HasIap{"HasIap"};
  static inline Bool GemIsPurchased{"GemsIsPurchased"};
  static inline Bool RvTicketIsPurchased{"RvTicketIsPurchased"};
  static inline Bool ResourcePackIsPurchased{"ResourcePackIsPurchased"};
  static inline Bool StarterPackIsPurchased{"StarterPackIsPurchased"};
  static inline Bool EpicCatIsPurchased{"EpicCatIsPurchased"};
  static inline Date StarterPackExpireTime{"StarterPackExpireTime"};
  static inline Bool StarterPackHasExpired{"StarterPackHasExpired"};
  static inline Int HardCurrencyPurchaseCount{"HardCurrencyPurchaseCount"};
  static inline Int HardCurrencyPurchaseCountToday{"HradCurrencyPurchaseCountToday"};
  static inline Level CurrentFirstRollingOfferInfoIndex{"CurrentFirstRollingOfferInfoIndex"};
  static inline Bool IsRollingOfferUnlocked{"IsRollingOfferUnlocked"};

  // ---- nano-token shop and boxes
  static inline Date NanoTokenShopNextResetTime{"NanoTokenShopNextResetTime"};
  static inline List<NanoTokenShopItemType> NanoTokenShopItemTypes{
      "NanoTokenShopItemTypes", std::vector(6, NanoTokenShopItemType::Head), OwnFile};
  static inline List<int> NanoTokenItemIndices{"NanoTokenShopItemIndice", std::vector(6, 0), OwnFile};
  static inline Bool IsNanoTokenInfoShown{"IsNanoTokenInfoShown"};
  static inline Bool IsFirstGacha{"IsFirstGacha", true};
  static inline Int OutfitBoxNum{"OutfitBoxNum"};
  static inline Int PetBoxNum{"PetBoxNum"};
  static inline Int TodayVideoBoxRvSkipCount{"VideoBoxSkipCount"};
  static inline Date NextVideoBoxUnlockTimer{"NextVideoBoxUnlockTimer", engine::DateTime::Max()};

  // ---- daily spin
  static inline Bool IsDailySpinUnlocked{"IsDailySpinUnlocked"};
  static inline Bool IsAllDailySpinTimeSpent{"IsAllDailySpinTimeSpent"};
  static inline Level DailySpinTime{"DailySpinTime"};
  static inline Date DailySpinResetDate{"DailySpinResetDate", &Properties::Today};
  // One key for both: on a day on which one of them has opened by itself, the other doesn't.
  static inline Date LastDailySpinShowingDate{"LastDailySpinShowingDate"};
  static inline Date LastRollingOfferShowingDate{"LastDailySpinShowingDate"};

  // ---- daily quests
  static inline Bool IsDailyQuestUnlocked{"IsDailyQuestUnlocked"};
  static inline Bool IsFirstDailyQuests{"IsFirstDailyQuests", true};
  static inline Bool IsNewDailyQuestAvailable{"IsNewDailyQuestAvailable", true};
  static inline Bool IsDailyQuestPopupOpenedToday{"IsDailyQuestPopupOpenedToday"};
  static inline List<DailyQuestType> TodayQuestTypes{"TodayQuestTypes"};
  static inline List<Difficulty> TodayQuestDifficulties{"TodayQuestDifficulties"};
  static inline List<bool> IsTodayRewardClaimed{"IsTodayRewardClaimed"};
  static inline List<int> TodayQuestProgress{"TodayQuestRequireProgress"};
  static inline Enum<MapName> TodayQuestStore{"TodayQuestStore", MapName::Map1_FarmersMarket};
  static inline Level TodayQuestCompleteNum{"TodayQuestCompleteNum"};
  static inline Int TodayPurchaseFieldTypeId{"TodayPurchaseFieldTypeId", -1};
  static inline Int TodayPurchaseStandTypeId{"TodayPurchaseStandTypeId", -1};
  static inline Int TodayPurchaseMachineTypeId{"TodayPurchaseMachineTypeId", -1};
  static inline Bool IsTodayQuestCompleteRewardClaimed{"IsTodayQuestCompleteRewardClaimed"};

  // ---- battle pass
  static inline Int BattlePassTrackMedals{"BattlePassTrackMedals"};
  static inline Date BattlePassNextResetDate{"BattlePassNextResetDate", engine::DateTime::Max()};
  static inline SerializableDictionary<BattlePassRewardType, float> BattlePassSeasonalBuffs{
      "BattlePassSeasonalBuff"};
  static inline List<int> BattlePassPurchasedTracks{"BattlePassPurchasedTracks"};
  static inline Bool HasBattlePassPremium{"HasBattlePassPremium"};
  static inline List<int> BattlePassF2PReceivedRewards{"BattlePassF2PRecievedRewards"};
  static inline List<int> BattlePassPremiumReceivedRewards{"BattlePassPremiumRecievedRewards"};
  static inline Bool isFirstBattlepassSkip{"FirstBattlepassSkip", true};

  // ---- comeback reward
  static inline Level CurrentLoginDay{"CurrentLoginDay"};
  static inline Date LastReceiveComebackRewardDate{"LastReceiveComebackRewardDate"};
  static inline Bool ReceivedComebackReward{"ReceivedComebackReward"};

  // ---- names and leaderboards
  static inline const PlayerNameValue PlayerName{"PlayerName"};
  static inline const TownNameValue TownName{"TownName", "Nanovale"};
  static inline Bool IsFirstTimeChangeName{"IsFirstTimeChangeName", true};
  static inline Bool IsLeaderboardUnlocked{"IsLeaderboardUnlocked"};
  static inline Bool IsFirstTimeShowLeaderboard{"IsFirstTimeShowLeaderboard", true};

  // ---- tutorial
  static inline Bool IsNewUser{"IsNewUser", true};
  static inline Enum<TutorialGuideStep> CurrentTutorialGuide{"CurrentTutorialGuide", TutorialGuideStep::None};
  static inline Bool IsTrashCanTutorialCompleted{"TrashCanTutorialCompleted"};
  static inline Bool EnableTutorialArrow{"EnableTutorialArrow", true};
  static inline Bool IsPrestigeUpdateIntroShown{"IsPrestigeUpdateIntroShown"};

  // ---- settings and rate-me
  static inline Bool EnableMusic{"EnableMusic", true};
  static inline Bool EnableSound{"EnableSound", true};
  static inline Bool EnableVibrate{"EnableVibrate", true};
  static inline Bool EnableCloudSave{"BvCloudSaveOn", &Properties::IsCloudSaveUsual};
  static inline Bool AskNotificationPermission{"AskNotificationPermission"};
  static inline Bool IsRated{"IsRated"};
  static inline Int RateMeCounter{"RateMeCounter"};
  static inline Int RateMeAttempt{"RateMeAttempt"};
  static inline Int RateMeShownCount{"RateMeShownCount"};
  static inline Date LastRateMeShowTime{"LastRateMeShowTime"};

  // ---- what older versions wrote, for the upgrade of their saves
  static inline List<bool> IsStartUpMoneyReceived{"IsStartMoneyTaken"};
  static inline SerializableDictionary<MapName, int> StoreUnlockCounts{"StoreUnlockCounts"};
  static inline List<int> CurrentMartUpgradeCounts{"CurrentMartUpgradeCounts"};
  static inline SerializableDictionary<MapName, bool> IsDailyStoreIncomeCollected{
      "IsDailyStoreIncomeCollected", {}, OwnFile};
  static inline List<bool> IsIncomeCollected{"IsStoreIncomeCollected"};
  static inline Bool PetAvailable{"PetAvailable"};
  static inline SerializableDictionary<HatType, bool> UnlockedHats{
      "UnlockedHat", {{HatType::CapWhiteGreen, true}, {HatType::NoHat, true}}, OwnFile};
  static inline SerializableDictionary<PetTypes, bool> UnlockedPets{"UnlockedPet"};
  static inline SerializableDictionary<OutfitType, bool> UnlockedOutfits{
      "UnlockedOutfit", {{OutfitType::Default, true}}, OwnFile};
  static inline Int PlayerCurrentOutfit{"CurrentOutfitId"};
  static inline List<HatType> HatsHaventEquipped{"HatsHaventEquipped"};
  static inline List<OutfitType> OutfitsHaventEquipped{"OutfitsHaventEquipped"};
  static inline List<PetTypes> PetsHaventEquipped{"PetsHaventEquipped"};
  static inline List<bool> IsCustomizationUnlocked{"IsCustomizationUnlocked"};
  static inline Bool GiveCompensationTickets{"GiveCompensationTickets"};
  static inline Enum<ResourceType> TodayPurchaseFieldType{"TodayPurchaseFieldType", ResourceType::None};
  static inline Enum<ResourceType> TodayPurchaseStandType{"TodayPurchaseStandType", ResourceType::None};
  static inline Enum<ResourceType> TodayPurchaseMachineType{"TodayPurchaseMachineType", ResourceType::None};
};

// What the game remembers of the player. SavedValue.h says how the properties are used; those that change
// often lie ready in SaveDataManager.
class PlayerPrefsProperties : public SavedProperties<PlayerPrefsProperties> {
 public:
  // The keys of the values that lie in files of their own.
  static std::vector<std::string> SINGLE_SAVE_DATA_KEYS();

  // ---- the levels of one node; 0 when it has none
  static int GetStackLevel(const std::string& nodeKey);
  static void SetStackLevel(const std::string& nodeKey, int level);
  static int GetSpeedLevel(const std::string& nodeKey);
  static void SetSpeedLevel(const std::string& nodeKey, int level);

  // ---- a value of one store
  static std::string GetStoreIncomeKey(MapName map);
  static float GetStoreIncome(MapName map);
  static void SetStoreIncome(MapName map, float income);

  // ---- what follows from other values
  static bool Logined();
  static bool IsBattlepassUnlocked();
  // Whether he has had all bills of it, in this run or an earlier one.
  static bool HasStartMoney();
  static constexpr int kStartMoneyBills = 15;
  // By the backend's clock, as soon as it is known.
  static engine::DateTime Today();
  static bool IsCloudSaveUsual();
};

}  // namespace game
