#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "framework/Singleton.h"
#include "game/save/DelayedSave.h"
#include "game/save/Purse.h"
#include "game/terms/MapName.h"

namespace game {

// What happens to the player's state. The state itself stands once, in PlayerPrefsProperties; only currencies
// are counted here. What changes all the time (cash, cash on tables, prices half paid, goods in stations) is
// saved a second after it last changed, everything else at once. What moves from one of them to another is in
// the save once: neither lost nor there twice, whenever the game is killed.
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

  // ---- nodes and stations, by their keys
  // Nodes and workers, in the order of their purchase.
  const std::vector<std::string>& PlayerPropertiesSaveData() const;
  void AddPlayerProperties(const std::string& key);
  bool HasBought(std::string_view key) const;
  // They can be bought again, and nothing is left of what they held or had become.
  void ForgetNodes(const std::vector<std::string>& keys);

  const Dictionary<std::string, int>& ProcessorsProducedNumSaveData() const;  // goods that a station holds
  // A station without a key is not remembered.
  void SaveProcessorProducedNum(const std::string& key, int count);
  // Empties all stations of a store.
  void ResetProducedNum(MapName map);

  const Dictionary<std::string, int>& RemainAmountOnNodes() const;  // what is left to pay
  void SetAmountOnNode(const std::string& key, int amount);

  const Dictionary<std::string, int>& MoneyOnCashRegister() const;  // by the keys of the money tables
  void DelaySaveMoneyOnCashRegister(const std::string& table, int money);

  // Videos watched towards the node's unlock, if any.
  std::optional<int> TryGetNodeWatchedRvCount(const std::string& key) const;
  void AddNodeWatchedRvCount(const std::string& key);
  void OnUnlockNodeByRv(const std::string& key);

  // Upgrades of a worker or machine: every odd one is a larger stack, every even one more speed.
  void UpgradeNodeLevel(const std::string& key) { SetNodeLevel(key, GetNodeLevel(key) + 1); }
  void SetNodeLevel(const std::string& key, int level);
  int GetNodeLevel(const std::string& key) const;
  int GetNodeStackLevel(const std::string& key) const { return (GetNodeLevel(key) + 1) / 2; }
  int GetNodeSpeedLevel(const std::string& key) const { return GetNodeLevel(key) / 2; }

  // ---- maps and stores
  const std::vector<MapName>& UnlockedMapSaveData() const;
  void UnlockMap(MapName map);
  bool IsStoreUnlock(MapName map) const;
  MapName PreviousMap = MapName::None;  // where the player came from

  const std::vector<MapName>& IsStartUpMoneyToken() const;  // stores whose start-up money was taken
  void AddStartUpMoneyToken(MapName map);

  // Purchases and upgrades made in a store.
  void IncrementUpgradeCounts(MapName map);
  void DecrementUpgradeCounts(MapName map);
  void LimitUpgradeCounts(MapName map, int most);
  int GetStoreUpgradeCount(MapName map) const;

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
  const Dictionary<int, bool>& UnlockedHeadIds() const;
  const Dictionary<int, bool>& UnlockedOutfitIds() const;
  const Dictionary<int, bool>& UnlockedPetIds() const;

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
  // Counts the currencies of another save: as soon as it has taken the place of this one, before anything
  // from here is saved over it.
  void Reinitialize() { Initialize(); }
  void OnApplicationPause();
  void OnApplicationQuit() { OnApplicationPause(); }
  // All that changes all the time, into the write that is being made. SaveTogether makes one.
  void SaveWhatWaits();
  // Saves what still waits, and sends copies to where the player keeps them.
  void CheckIfSaveGameData();
  // For whoever deletes the save: nothing that still waits gets into the new one.
  void StopSaveData();

 protected:
  void Initialize() override;

 private:
  void OnSaveDue();
  void SaveMoney() { money_.Save(); }
  void SaveMoneyOnCashRegister();
  void SaveRemainAmounts();
  void SaveProducedNums();

  Purse money_;
  Purse gems_;
  Purse rvTickets_;
  int nanoTokens_ = 0;

  template <auto Save>
  DelayedSave Later() {
    return DelayedSave(engine::Callback<>::To<Save>(this),
                       engine::Callback<>::To<&SaveDataManager::OnSaveDue>(this));
  }
  DelayedSave moneySave_ = Later<&SaveDataManager::SaveMoney>();
  DelayedSave cashRegisterSave_ = Later<&SaveDataManager::SaveMoneyOnCashRegister>();
  DelayedSave remainAmountSave_ = Later<&SaveDataManager::SaveRemainAmounts>();
  DelayedSave producedNumSave_ = Later<&SaveDataManager::SaveProducedNums>();
  // In the order in which they are written.
  const std::array<DelayedSave*, 4> delayedSaves_{&moneySave_, &cashRegisterSave_, &remainAmountSave_,
                                                  &producedNumSave_};
};

}  // namespace game
