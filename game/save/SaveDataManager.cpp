#include "game/save/SaveDataManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveEvents.h"
#include "game/tables/Constant.h"

namespace game {
namespace {

using framework::EventCenter;
using Saved = PlayerPrefsProperties;

void MarkNew(std::vector<int>& newIds, int id, const SavedValue<std::vector<int>>& saved) {
  if (AddOnce(newIds, id)) saved.Set(newIds);
}

void MarkViewed(std::vector<int>& newIds, int id, const SavedValue<std::vector<int>>& saved) {
  if (std::erase(newIds, id) > 0) saved.Set(newIds);
}

}  // namespace

SaveDataManager::SaveDataManager()
    : money_(Saved::Money, Saved::TotalMoneyGained, Saved::TotalMoneySpent),
      gems_(Saved::Gem, Saved::TotalGemGained, Saved::TotalGemSpent),
      rvTickets_(Saved::RvTicket, Saved::TotalRvTicketGained, Saved::TotalRvTicketSpent) {}

void SaveDataManager::Initialize() {
  money_.Load();
  gems_.Load();
  rvTickets_.Load();
  nanoTokens_ = Saved::NanoToken();
  engine::Facts::Add("money", *this, [this] { return std::to_string(CurrentMoney()); });

  PlayerPropertiesSaveData = Saved::PlayerProperties();
  ProcessorsProducedNumSaveData = Saved::ProducedItemNums();
  RemainAmountOnNodes = Saved::RemainAmounts();
  MoneyOnCashRegister = Saved::MoneyOnCashRegister();
  nodeWatchedRvCount_ = Saved::NodeWatchedRvCount();
  NodeUpgradeLevel = Saved::NodeUpgradeLevel();

  UnlockedMapSaveData = Saved::UnlockedMaps();
  IsStartUpMoneyToken = Saved::IsStartUpMoneyToken();
  storeUpgradeCounts_ = Saved::StoreUpgradeCounts();
  CompleteRewardMap = Saved::CompleteRewardMap();
  isCarDeliveryCameraPanDone_ = Saved::IsCarDeliveryCameraPanDone();
  storeIncomeCollectedTime_ = Saved::StoreIncomeCollectedTime();
  storeMinCollectMoney_ = Saved::StoreMinCollectedMoney();
  PreviousMap = MapName::None;

  UnlockedHeadIds = Saved::UnlockedHeadIds();
  UnlockedOutfitIds = Saved::UnlockedOutfitIds();
  UnlockedPetIds = Saved::UnlockedPetIds();
  HeadIdsHaventEquipped = Saved::HeadIdHaventEquipped();
  OutfitIdsHaventEquipped = Saved::OutfitIdHaventEquipped();
  PetIdsHaventEquipped = Saved::PetIdHaventEquipped();
}

// ---- currencies

void SaveDataManager::ChangeMoneyAmount(int change) {
  money_.Change(change);
  DelaySaveMoney();
}
void SaveDataManager::SetMoneyAmount(int amount) {
  money_.SetAmount(amount);
  DelaySaveMoney();
}

void SaveDataManager::ChangeGemAmount(int change) {
  gems_.Change(change);
  gems_.Save();
  EventCenter::PostEvent<OnCheckGemPriceBtn>();
}
void SaveDataManager::SetGemAmount(int amount) {
  gems_.SetAmount(amount);
  gems_.Save();
}

void SaveDataManager::ChangeRvTicketAmount(int change) {
  const bool hadSome = CurrentRvTicket() > 0;
  rvTickets_.Change(change);
  rvTickets_.Save();
  if (hadSome != (CurrentRvTicket() > 0)) EventCenter::PostEvent<OnSwitchPaymentMethod>();
}
void SaveDataManager::SetRvTicketAmount(int amount) {
  rvTickets_.SetAmount(amount);
  rvTickets_.Save();
}

void SaveDataManager::SetNanoTokenAmount(int amount) {
  nanoTokens_ = std::max(0, amount);
  Saved::NanoToken.Set(nanoTokens_);
}

// ---- nodes and stations

void SaveDataManager::AddPlayerProperties(const std::string& key) {
  PlayerPropertiesSaveData.push_back(key);
  SaveTogether([this] { Saved::PlayerProperties.Set(PlayerPropertiesSaveData); });
}

bool SaveDataManager::HasBought(std::string_view key) const {
  return Contains(PlayerPropertiesSaveData, key);
}

void SaveDataManager::ForgetNodes(const std::vector<std::string>& keys) {
  const auto forget = [&](auto& values) {
    for (const std::string& key : keys) values.Remove(key);
  };
  std::erase_if(PlayerPropertiesSaveData, [&](const std::string& key) { return Contains(keys, key); });
  forget(ProcessorsProducedNumSaveData);
  forget(RemainAmountOnNodes);
  forget(MoneyOnCashRegister);
  SaveTogether([&] {
    Saved::PlayerProperties.Set(PlayerPropertiesSaveData);
    SaveAllProcessorsProducedNum();
    SaveRemainAmounts();
    SaveMoneyOnCashRegister();
    Saved::StackLevel.Change(forget);
    Saved::SpeedLevel.Change(forget);
  });
}

void SaveDataManager::SaveProcessorProducedNum(const std::string& key, int count) {
  if (key.empty()) return;
  ProcessorsProducedNumSaveData[key] = count;
  DelaySaveAllProcessorsProducedNum();
}
void SaveDataManager::SaveAllProcessorsProducedNum() {
  Saved::ProducedItemNums.Set(ProcessorsProducedNumSaveData);
}
void SaveDataManager::ResetProducedNum(MapName map) {
  // A key begins with the number that the store has for people.
  const std::string store = std::to_string(static_cast<int>(map) + 1) + "_";
  for (auto& [key, count] : ProcessorsProducedNumSaveData) {
    if (key.starts_with(store)) count = 0;
  }
  SaveAllProcessorsProducedNum();
}

void SaveDataManager::SetAmountOnNode(const std::string& key, int amount) {
  if (amount <= 0) {
    RemainAmountOnNodes.Remove(key);
  } else {
    RemainAmountOnNodes[key] = amount;
  }
  remainAmountSave_.Restart();
}
void SaveDataManager::SaveRemainAmounts() {
  Saved::RemainAmounts.Set(RemainAmountOnNodes);
}
void SaveDataManager::SaveMoneyOnCashRegister() {
  Saved::MoneyOnCashRegister.Set(MoneyOnCashRegister);
}

std::optional<int> SaveDataManager::TryGetNodeWatchedRvCount(const std::string& key) const {
  const int* count = nodeWatchedRvCount_.Find(key);
  return count ? std::optional(*count) : std::nullopt;
}
void SaveDataManager::AddNodeWatchedRvCount(const std::string& key) {
  ++nodeWatchedRvCount_[key];
  Saved::NodeWatchedRvCount.Set(nodeWatchedRvCount_);
}
void SaveDataManager::OnUnlockNodeByRv(const std::string& key) {
  nodeWatchedRvCount_.Remove(key);
  Saved::NodeWatchedRvCount.Set(nodeWatchedRvCount_);
}

void SaveDataManager::SetNodeLevel(const std::string& key, int level) {
  NodeUpgradeLevel[key] = level;
  Saved::NodeUpgradeLevel.Set(NodeUpgradeLevel);
}
int SaveDataManager::GetNodeLevel(const std::string& key) const {
  return ValueOf(NodeUpgradeLevel, key);
}

// ---- maps and stores

void SaveDataManager::UnlockMap(MapName map) {
  if (AddOnce(UnlockedMapSaveData, map)) Saved::UnlockedMaps.Set(UnlockedMapSaveData);
}
bool SaveDataManager::IsStoreUnlock(MapName map) const {
  return Contains(UnlockedMapSaveData, map);
}

void SaveDataManager::AddStartUpMoneyToken(MapName map) {
  if (!AddOnce(IsStartUpMoneyToken, map)) return;
  SaveTogether([this] { Saved::IsStartUpMoneyToken.Set(IsStartUpMoneyToken); });
}

void SaveDataManager::IncrementUpgradeCounts(MapName map) {
  ++storeUpgradeCounts_[map];
  EventCenter::PostEvent<OnUpgradeCountIncrementEvent>();
  // With what was bought, which would count again if the game were killed between two files.
  SaveTogether([this] { Saved::StoreUpgradeCounts.Set(storeUpgradeCounts_); });
}
void SaveDataManager::DecrementUpgradeCounts(MapName map) {
  int* count = storeUpgradeCounts_.Find(map);
  if (!count) return;
  --*count;
  Saved::StoreUpgradeCounts.Set(storeUpgradeCounts_);
}
void SaveDataManager::LimitUpgradeCounts(MapName map, int most) {
  int* count = storeUpgradeCounts_.Find(map);
  if (!count || *count <= most) return;
  *count = most;
  Saved::StoreUpgradeCounts.Set(storeUpgradeCounts_);
}
int SaveDataManager::GetStoreUpgradeCount(MapName map) const {
  return ValueOf(storeUpgradeCounts_, map);
}

void SaveDataManager::SetCompleteRewardMap(MapName map, bool isComplete) {
  CompleteRewardMap[map] = isComplete;
  Saved::CompleteRewardMap.Set(CompleteRewardMap);
}

bool SaveDataManager::IsCarDeliveryCameraPanDone(MapName map) const {
  return ValueOf(isCarDeliveryCameraPanDone_, map);
}
void SaveDataManager::OnCarDeliveryCameraPanDone() {
  isCarDeliveryCameraPanDone_[Saved::CurrentMap()] = true;
  Saved::IsCarDeliveryCameraPanDone.Set(isCarDeliveryCameraPanDone_);
}

engine::DateTime SaveDataManager::GetStoreIncomeCollectedTime(MapName map) {
  if (const int64_t* ticks = storeIncomeCollectedTime_.Find(static_cast<int>(map))) {
    return engine::DateTime(*ticks);
  }
  const engine::DateTime now = engine::Clock::UtcNow();
  SetStoreIncomeCollectedTime(map, now);
  return now;
}
void SaveDataManager::SetStoreIncomeCollectedTime(MapName map, engine::DateTime time) {
  storeIncomeCollectedTime_[static_cast<int>(map)] = time.Ticks();
  Saved::StoreIncomeCollectedTime.Set(storeIncomeCollectedTime_);
}

int SaveDataManager::GetStoreMinCollectMoney(MapName map) const {
  return ValueOf(storeMinCollectMoney_, map);
}
void SaveDataManager::SetStoreMinCollectMoney(MapName map, int income) {
  storeMinCollectMoney_[map] = income;
  Saved::StoreMinCollectedMoney.Set(storeMinCollectMoney_);
}

// ---- hats, outfits and pets

void SaveDataManager::UnlockNewHat(int id, bool isOwned) {
  UnlockedHeadIds[id] = isOwned;
  if (isOwned) MarkNew(HeadIdsHaventEquipped, id, Saved::HeadIdHaventEquipped);
  Saved::UnlockedHeadIds.Set(UnlockedHeadIds);
  EventCenter::PostEvent<OnOutfitDataUpdated>();
}
void SaveDataManager::UnlockOutfit(int id) {
  UnlockedOutfitIds[id] = true;
  MarkNew(OutfitIdsHaventEquipped, id, Saved::OutfitIdHaventEquipped);
  Saved::UnlockedOutfitIds.Set(UnlockedOutfitIds);
  EventCenter::PostEvent<OnOutfitDataUpdated>();
}
void SaveDataManager::UnlockPet(int id, bool autoEquipped) {
  UnlockedPetIds[id] = true;
  MarkNew(PetIdsHaventEquipped, id, Saved::PetIdHaventEquipped);
  Saved::UnlockedPetIds.Set(UnlockedPetIds);
  if (Saved::CurrentPetType() == PetTypes::none) {
    Saved::EnableShowPet.Set(true);
    if (autoEquipped) EventCenter::PostEvent(OnFirstPetEvent{.Id = id});
  }
  EventCenter::PostEvent<OnPetDataUpdated>();
}

void SaveDataManager::HatHasBeenViewed(int id) {
  MarkViewed(HeadIdsHaventEquipped, id, Saved::HeadIdHaventEquipped);
}
void SaveDataManager::OutfitHasBeenViewed(int id) {
  MarkViewed(OutfitIdsHaventEquipped, id, Saved::OutfitIdHaventEquipped);
}
void SaveDataManager::PetHasBeenViewed(int id) {
  MarkViewed(PetIdsHaventEquipped, id, Saved::PetIdHaventEquipped);
}

void SaveDataManager::EquipHat(int id) {
  HatHasBeenViewed(id);
  Saved::SelectedHatId.Set(id);
}
void SaveDataManager::EquipOutfit(int id) {
  OutfitHasBeenViewed(id);
  Saved::SelectedOutfitId.Set(id);
}
void SaveDataManager::EquipPet(int id) {
  PetHasBeenViewed(id);
  Saved::SelectedPetId.Set(id);
}

int SaveDataManager::GetTotalCustomizationNum() const {
  const auto hats = std::ranges::count_if(UnlockedHeadIds, [](const auto& hat) { return hat.second; });
  return static_cast<int>(hats + UnlockedOutfitIds.size() + UnlockedPetIds.size());
}
int SaveDataManager::GetTotalCustomizeationNum() const {
  return GetTotalCustomizationNum() - (ValueOf(UnlockedHeadIds, Constant::NOT_EQUIPPED_ID) ? 1 : 0);
}

// ---- the run

void SaveDataManager::OnApplicationPause() {
  const auto& server = framework::ServerTimeHelper::Instance();
  Saved::LastLogoutTime.Set(server.IsServerTimeSynced() ? server.ServerDateTime() : engine::Clock::UtcNow());
  CheckIfSaveGameData();
}

void SaveDataManager::SaveTogether(const std::function<void()>& change) {
  framework::SaveDataHelper::Instance().SaveTogether([&] {
    if (change) change();
    for (DelayedSave* save : delayedSaves_) save->Finish();
  });
}

bool SaveDataManager::SaveAndWait(const std::function<void()>& change) {
  SaveTogether(change);
  return framework::SaveDataHelper::Instance().SaveImmediate();
}

void SaveDataManager::CheckIfSaveGameData() {
  SaveAndWait();
  EventCenter::PostEvent<OnGameSavedEvent>();
}

void SaveDataManager::StopSaveData() {
  for (DelayedSave* save : delayedSaves_) save->Stop();
}

}  // namespace game
