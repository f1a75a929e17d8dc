#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/SerializableContainers.h"
#include "framework/Singleton.h"
#include "game/save/DelayedSave.h"
#include "game/save/Purse.h"
#include "game/terms/MapName.h"

namespace game {

// The player's state as the game works with it: loaded once, changed here, and saved through
// PlayerPrefsProperties. What changes all the time (cash, cash on tables, prices half paid, goods in
// stations) is saved a second after it last changed, everything else at once. What moves from one of them to
// another is in the save once: neither lost nor there twice, whenever the game is killed.
class SaveDataManager : public framework::Singleton<SaveDataManager> {
 public:
  template <class K, class V>
  using Dictionary = engine::OrderedMap<K, V>;

  SaveDataManager();

  // ---- currencies; a change also counts as gained or spent
  int CurrentMoney() const { return money_.Amount(); }
  void ChangeMoneyAmount(int change);
  void SetMoneyAmount(int amount);
  void RefundMoney(int amount) { SetMoneyAmount(AddWithin(0, CurrentMoney(), amount)); }
  void DelaySaveMoney(float delay = DelayedSave::kDelay) { moneySave_.Restart(delay); }

  int CurrentGem() const { return gems_.Amount(); }
  void ChangeGemAmount(int change);
  void SetGemAmount(int amount);

  int CurrentRvTicket() const { return rvTickets_.Amount(); }
  void ChangeRvTicketAmount(int change);
  void SetRvTicketAmount(int amount);

  int CurrentNanoToken() const { return nanoTokens_; }
  void ChangeNanoTokenAmount(int change) { SetNanoTokenAmount(AddWithin(0, nanoTokens_, change)); }
  void SetNanoTokenAmount(int amount);

  // ---- what was saved of them since the last call, for those who report it
  int LastMinuteMoneyGained() { return money_.TakeGained(); }
  int LastMinuteMoneySpent() { return money_.TakeSpent(); }
  int LastMinuteGemGained() { return gems_.TakeGained(); }
  int LastMinuteGemSpent() { return gems_.TakeSpent(); }
  int LastMinuteRvTicketGained() { return rvTickets_.TakeGained(); }
  int LastMinuteRvTicketSpent() { return rvTickets_.TakeSpent(); }

  // ---- nodes and stations, by their keys. Whoever changes a collection directly saves it afterwards.
  std::vector<std::string> PlayerPropertiesSaveData;  // nodes and workers, in the order of their purchase
  void AddPlayerProperties(const std::string& key);
  bool HasBought(std::string_view key) const;
  // They can be bought again, and nothing is left of what they held or had become.
  void ForgetNodes(const std::vector<std::string>& keys);

  Dictionary<std::string, int> ProcessorsProducedNumSaveData;  // goods that a station holds
  // A station without a key is not remembered.
  void SaveProcessorProducedNum(const std::string& key, int count);
  void DelaySaveAllProcessorsProducedNum() { producedNumSave_.Restart(); }
  void SaveAllProcessorsProducedNum();
  // Empties all stations of a store.
  void ResetProducedNum(MapName map);

  Dictionary<std::string, int> RemainAmountOnNodes;  // what is left to pay
  void SetAmountOnNode(const std::string& key, int amount);

  Dictionary<std::string, int> MoneyOnCashRegister;  // by the keys of the money tables
  void DelaySaveMoneyOnCashRegister() { cashRegisterSave_.Restart(); }

  // Videos watched towards the node's unlock, if any.
  std::optional<int> TryGetNodeWatchedRvCount(const std::string& key) const;
  void AddNodeWatchedRvCount(const std::string& key);
  void OnUnlockNodeByRv(const std::string& key);

  // Upgrades of a worker or machine: every odd one is a larger stack, every even one more speed.
  framework::SerializableDictionary<std::string, int> NodeUpgradeLevel;
  void UpgradeNodeLevel(const std::string& key) { SetNodeLevel(key, GetNodeLevel(key) + 1); }
  void SetNodeLevel(const std::string& key, int level);
  int GetNodeLevel(const std::string& key) const;
  int GetNodeStackLevel(const std::string& key) const { return (GetNodeLevel(key) + 1) / 2; }
  int GetNodeSpeedLevel(const std::string& key) const { return GetNodeLevel(key) / 2; }

  // ---- maps and stores
  std::vector<MapName> UnlockedMapSaveData;
  void UnlockMap(MapName map);
  bool IsStoreUnlock(MapName map) const;
  MapName PreviousMap = MapName::None;  // where the player came from

  std::vector<MapName> IsStartUpMoneyToken;  // stores whose start-up money was taken
  void AddStartUpMoneyToken(MapName map);

  // Purchases and upgrades made in a store.
  void IncrementUpgradeCounts(MapName map);
  void DecrementUpgradeCounts(MapName map);
  void LimitUpgradeCounts(MapName map, int most);
  int GetStoreUpgradeCount(MapName map) const;

  framework::SerializableDictionary<MapName, bool> CompleteRewardMap;
  void SetCompleteRewardMap(MapName map, bool isComplete);

  bool IsCarDeliveryCameraPanDone(MapName map) const;
  // On the current map.
  void OnCarDeliveryCameraPanDone();

  // A store's idle income begins with the first question for it.
  engine::DateTime GetStoreIncomeCollectedTime(MapName map);
  void SetStoreIncomeCollectedTime(MapName map, engine::DateTime time);
  int GetStoreMinCollectMoney(MapName map) const;
  void SetStoreMinCollectMoney(MapName map, int income);

  // ---- hats, outfits and pets, by their ids
  Dictionary<int, bool> UnlockedHeadIds;
  Dictionary<int, bool> UnlockedOutfitIds;
  Dictionary<int, bool> UnlockedPetIds;
  std::vector<int> HeadIdsHaventEquipped;  // neither worn nor looked at
  std::vector<int> OutfitIdsHaventEquipped;
  std::vector<int> PetIdsHaventEquipped;

  void UnlockNewHat(int id, bool isOwned);
  void UnlockOutfit(int id);
  // The first pet comes out by itself.
  void UnlockPet(int id, bool autoEquipped);
  void HatHasBeenViewed(int id);
  void OutfitHasBeenViewed(int id);
  void PetHasBeenViewed(int id);
  void EquipHat(int id);
  void EquipOutfit(int id);
  void EquipPet(int id);
  int GetTotalCustomizationNum() const;
  // The same without the hat that stands for none.
  int GetTotalCustomizeationNum() const;

  // ---- the run
  // Loads everything anew: as soon as another save has taken the place of this one, before anything from here
  // is saved over it.
  void Reinitialize() { Initialize(); }
  void OnApplicationPause();
  void OnApplicationQuit() { OnApplicationPause(); }
  // Saves at once, in one write, what `change` sets and all that still waits: for what must not be remembered
  // without the cash that it gave or took.
  void SaveTogether(const std::function<void()>& change = {});
  // The same, and returns once it is on the disk: for what was paid for with real money, and before the game
  // may end without notice. False when the disk doesn't take it; then the purchase is not yet to be closed.
  bool SaveAndWait(const std::function<void()>& change = {});
  // Saves what still waits, and sends copies to where the player keeps them.
  void CheckIfSaveGameData();
  // For whoever deletes the save: nothing that still waits gets into the new one.
  void StopSaveData();

 protected:
  void Initialize() override;

 private:
  void SaveWaiting() { SaveTogether(); }
  void SaveMoney() { money_.Save(); }
  void SaveMoneyOnCashRegister();
  void SaveRemainAmounts();

  Purse money_;
  Purse gems_;
  Purse rvTickets_;
  int nanoTokens_ = 0;

  framework::SerializableDictionary<std::string, int> nodeWatchedRvCount_;
  framework::SerializableDictionary<MapName, int> storeUpgradeCounts_;
  framework::SerializableDictionary<MapName, bool> isCarDeliveryCameraPanDone_;
  Dictionary<int, int64_t> storeIncomeCollectedTime_;  // by the map's number
  framework::SerializableDictionary<MapName, int> storeMinCollectMoney_;

  template <auto Save>
  DelayedSave Later() {
    return DelayedSave(engine::Callback<>::To<Save>(this),
                       engine::Callback<>::To<&SaveDataManager::SaveWaiting>(this));
  }
  DelayedSave moneySave_ = Later<&SaveDataManager::SaveMoney>();
  DelayedSave cashRegisterSave_ = Later<&SaveDataManager::SaveMoneyOnCashRegister>();
  DelayedSave remainAmountSave_ = Later<&SaveDataManager::SaveRemainAmounts>();
  DelayedSave producedNumSave_ = Later<&SaveDataManager::SaveAllProcessorsProducedNum>();
  // In the order in which they are written.
  const std::array<DelayedSave*, 4> delayedSaves_{&moneySave_, &cashRegisterSave_, &remainAmountSave_,
                                                  &producedNumSave_};
};

}  // namespace game
