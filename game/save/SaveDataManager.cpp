/*
 * Carries out changes to the player's state and decides when they reach the disk. Currencies are
 * counted in memory and written back; lists and dictionaries are changed right in
 * PlayerPrefsProperties. Values that change constantly are altered unsaved and restart a timer.
 * When one timer is due, all that waits goes into one write through SaveTogether, which comes back
 * here to SaveWhatWaits. Changes that belong with waiting cash use SaveTogether too. Initialize
 * has to run before currencies are read or changed.
 */
#include "game/save/SaveDataManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveEvents.h"
#include "game/save/SaveTogether.h"
#include "game/save/StateProperties.h"
#include "game/tables/Constant.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

using NewIds = SavedValue<std::vector<int>>;

void MarkNew(const NewIds& saved, int id) {
  saved.Change([&](auto& ids) { AddOnce(ids, id); });
}
void MarkViewed(const NewIds& saved, int id) {
  saved.Change([&](auto& ids) { std::erase(ids, id); });
}

}  // namespace

SaveDataManager::SaveDataManager()
    : money_(Saved::Money, Saved::TotalMoneyGained, Saved::TotalMoneySpent),
      gems_(Saved::Gem, Saved::TotalGemGained, Saved::TotalGemSpent),
      rvTickets_(Saved::RvTicket, Saved::TotalRvTicketGained, Saved::TotalRvTicketSpent) {}

// Runs again through Reinitialize, once another save has taken the place of this one. A money save
// that still waits then writes the amounts loaded here, not the old ones, because SaveMoney reads
// the purse when it is due.
void SaveDataManager::Initialize() {
  money_.Load();
  gems_.Load();
  rvTickets_.Load();
  nanoTokens_ = Saved::NanoToken();
  engine::Facts::Add("money", *this, [this] { return std::to_string(CurrentMoney()); });
  PreviousMap = MapName::None;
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
  // Looked at before the change, because the event is for crossing between none and some. From 2
  // to 1 nothing is posted; from 1 to 0 and from 0 to 2 it is.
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

const std::vector<std::string>& SaveDataManager::PlayerPropertiesSaveData() const {
  return Saved::PlayerProperties();
}
void SaveDataManager::AddPlayerProperties(const std::string& key) {
  // No look for duplicates: a key added twice stands twice. SaveTogether brings cash that still
  // waits into the same write, so a purchase isn't kept without its payment.
  SaveTogether([&] { Saved::PlayerProperties.Change([&](auto& nodes) { nodes.push_back(key); }); });
}
bool SaveDataManager::HasBought(std::string_view key) const {
  return Contains(Saved::PlayerProperties(), key);
}

void SaveDataManager::ForgetNodes(const std::vector<std::string>& keys) {
  const auto forget = [&](auto& values) {
    for (const std::string& key : keys) values.Remove(key);
  };
  // The list and the dictionaries change in one write. Otherwise a kill in between could leave a
  // node that is no longer bought but still holds cash or goods.
  SaveTogether([&] {
    Saved::PlayerProperties.Change([&](auto& nodes) {
      // Takes out every copy of a key, since AddPlayerProperties can add it more than once.
      std::erase_if(nodes, [&](const std::string& node) { return Contains(keys, node); });
    });
    for (const auto* values : {&Saved::ProducedItemNums, &Saved::RemainAmounts, &Saved::MoneyOnCashRegister,
                               &Saved::StackLevel, &Saved::SpeedLevel}) {
      values->Change(forget);
    }
  });
}

const SaveDataManager::Dictionary<std::string, int>& SaveDataManager::ProcessorsProducedNumSaveData() const {
  return Saved::ProducedItemNums();
}
void SaveDataManager::SaveProcessorProducedNum(const std::string& key, int count) {
  if (key.empty()) return;
  // Readers see the new count at once; the disk gets it when a timer is due or with an earlier
  // joint write.
  Saved::ProducedItemNums.ChangeUnsaved([&](auto& counts) { counts[key] = count; });
  producedNumSave_.Restart();
}
void SaveDataManager::SaveProducedNums() {
  Saved::ProducedItemNums.Save();
}
void SaveDataManager::ResetProducedNum(MapName map) {
  // A key begins with the number that the store has for people.
  const std::string store = std::to_string(static_cast<int>(map) + 1) + "_";
  SaveTogether([&] {
    Saved::ProducedItemNums.Change([&](auto& counts) {
      for (auto& [key, count] : counts) {
        // The underscore in the prefix ends the number: resetting store 1 looks for 1_ and leaves
        // 12_3 alone. Counts go to 0 but the keys stay, so a lookup still finds them.
        if (key.starts_with(store)) count = 0;
      }
    });
  });
}

const SaveDataManager::Dictionary<std::string, int>& SaveDataManager::RemainAmountOnNodes() const {
  return Saved::RemainAmounts();
}
void SaveDataManager::SetAmountOnNode(const std::string& key, int amount) {
  Saved::RemainAmounts.ChangeUnsaved([&](auto& amounts) {
    // Zero or less removes the entry, so whatever the dictionary lists still has something to pay.
    if (amount <= 0) {
      amounts.Remove(key);
    } else {
      amounts[key] = amount;
    }
  });
  remainAmountSave_.Restart();
}
void SaveDataManager::SaveRemainAmounts() {
  Saved::RemainAmounts.Save();
}

const SaveDataManager::Dictionary<std::string, int>& SaveDataManager::MoneyOnCashRegister() const {
  return Saved::MoneyOnCashRegister();
}
void SaveDataManager::DelaySaveMoneyOnCashRegister(const std::string& table, int money) {
  Saved::MoneyOnCashRegister.ChangeUnsaved([&](auto& tables) { tables[table] = money; });
  cashRegisterSave_.Restart();
}
void SaveDataManager::SaveMoneyOnCashRegister() {
  Saved::MoneyOnCashRegister.Save();
}

std::optional<int> SaveDataManager::TryGetNodeWatchedRvCount(const std::string& key) const {
  const int* count = Saved::NodeWatchedRvCount().Find(key);
  return count ? std::optional(*count) : std::nullopt;
}
void SaveDataManager::AddNodeWatchedRvCount(const std::string& key) {
  Saved::NodeWatchedRvCount.Change([&](auto& counts) { ++counts[key]; });
}
void SaveDataManager::OnUnlockNodeByRv(const std::string& key) {
  // Drops the entry rather than zeroing it, so TryGetNodeWatchedRvCount gives nullopt afterwards.
  Saved::NodeWatchedRvCount.Change([&](auto& counts) { counts.Remove(key); });
}

void SaveDataManager::SetNodeLevel(const std::string& key, int level) {
  Saved::NodeUpgradeLevel.Change([&](auto& levels) { levels[key] = level; });
}
int SaveDataManager::GetNodeLevel(const std::string& key) const {
  // A node that was never upgraded has no entry and counts as level 0.
  return ValueOf(Saved::NodeUpgradeLevel(), key);
}

// ---- maps and stores

const std::vector<MapName>& SaveDataManager::UnlockedMapSaveData() const {
  return Saved::UnlockedMaps();
}
void SaveDataManager::UnlockMap(MapName map) {
  Saved::UnlockedMaps.Change([&](auto& maps) { AddOnce(maps, map); });
}
bool SaveDataManager::IsStoreUnlock(MapName map) const {
  return Contains(Saved::UnlockedMaps(), map);
}

const std::vector<MapName>& SaveDataManager::IsStartUpMoneyToken() const {
  return Saved::IsStartUpMoneyToken();
}
void SaveDataManager::AddStartUpMoneyToken(MapName map) {
  if (Contains(Saved::IsStartUpMoneyToken(), map)) return;
  // Goes with the waiting cash: saved alone, the mark could survive a kill that the money didn't.
  SaveTogether([&] { Saved::IsStartUpMoneyToken.Change([&](auto& maps) { maps.push_back(map); }); });
}

void SaveDataManager::IncrementUpgradeCounts(MapName map) {
  // With what was bought, which would count again if the game were killed between two files.
  SaveTogether([map] {
    Saved::StoreUpgradeCounts.Change([&](auto& counts) {
      ++counts[map];
      // Posted inside the change: the count is already up, but not yet on disk.
      EventCenter::PostEvent<OnUpgradeCountIncrementEvent>();
    });
  });
}
void SaveDataManager::DecrementUpgradeCounts(MapName map) {
  Saved::StoreUpgradeCounts.Change([&](auto& counts) {
    // A store without an entry stays without one instead of going to -1.
    if (int* count = counts.Find(map)) --*count;
  });
}
void SaveDataManager::LimitUpgradeCounts(MapName map, int most) {
  Saved::StoreUpgradeCounts.Change([&](auto& counts) {
    // Lowers but doesn't raise: with a limit of 5, 7 becomes 5 and 3 stays 3.
    if (int* count = counts.Find(map)) *count = std::min(*count, most);
  });
}
int SaveDataManager::GetStoreUpgradeCount(MapName map) const {
  return ValueOf(Saved::StoreUpgradeCounts(), map);
}

void SaveDataManager::SetCompleteRewardMap(MapName map, bool isComplete) {
  Saved::CompleteRewardMap.Change([&](auto& rewards) { rewards[map] = isComplete; });
}

bool SaveDataManager::IsCarDeliveryCameraPanDone(MapName map) const {
  return ValueOf(Saved::IsCarDeliveryCameraPanDone(), map);
}
void SaveDataManager::OnCarDeliveryCameraPanDone() {
  Saved::IsCarDeliveryCameraPanDone.Change([](auto& isDone) { isDone[Saved::CurrentMap()] = true; });
}

// Asking has an effect: the first question for a store saves the present time and returns it, and
// later ones get that same time back until it is set anew.
engine::DateTime SaveDataManager::GetStoreIncomeCollectedTime(MapName map) {
  if (const int64_t* ticks = Saved::StoreIncomeCollectedTime().Find(static_cast<int>(map))) {
    return engine::DateTime(*ticks);
  }
  const engine::DateTime now = engine::Clock::UtcNow();
  SetStoreIncomeCollectedTime(map, now);
  return now;
}
void SaveDataManager::SetStoreIncomeCollectedTime(MapName map, engine::DateTime time) {
  Saved::StoreIncomeCollectedTime.Change([&](auto& times) { times[static_cast<int>(map)] = time.Ticks(); });
}

int SaveDataManager::GetStoreMinCollectMoney(MapName map) const {
  return ValueOf(Saved::StoreMinCollectedMoney(), map);
}
void SaveDataManager::SetStoreMinCollectMoney(MapName map, int income) {
  Saved::StoreMinCollectedMoney.Change([&](auto& incomes) { incomes[map] = income; });
}

// ---- hats, outfits and pets

const SaveDataManager::Dictionary<int, bool>& SaveDataManager::UnlockedHeadIds() const {
  return Saved::UnlockedHeadIds();
}
const SaveDataManager::Dictionary<int, bool>& SaveDataManager::UnlockedOutfitIds() const {
  return Saved::UnlockedOutfitIds();
}
const SaveDataManager::Dictionary<int, bool>& SaveDataManager::UnlockedPetIds() const {
  return Saved::UnlockedPetIds();
}

void SaveDataManager::UnlockNewHat(int id, bool isOwned) {
  // A hat can also be set as not owned. Then its entry is false and it isn't marked as new, but a
  // mark it already has stays until the hat is viewed.
  if (isOwned) MarkNew(Saved::HeadIdHaventEquipped, id);
  Saved::UnlockedHeadIds.Change([&](auto& ids) { ids[id] = isOwned; });
  EventCenter::PostEvent<OnOutfitDataUpdated>();
}
void SaveDataManager::UnlockOutfit(int id) {
  MarkNew(Saved::OutfitIdHaventEquipped, id);
  Saved::UnlockedOutfitIds.Change([&](auto& ids) { ids[id] = true; });
  EventCenter::PostEvent<OnOutfitDataUpdated>();
}
void SaveDataManager::UnlockPet(int id, bool autoEquipped) {
  MarkNew(Saved::PetIdHaventEquipped, id);
  Saved::UnlockedPetIds.Change([&](auto& ids) { ids[id] = true; });
  // Without a current pet, showing pets is switched on. The pet isn't selected here: that is left
  // to whoever hears OnFirstPetEvent, which is posted just when autoEquipped is set.
  if (Saved::CurrentPetType() == PetTypes::none) {
    Saved::EnableShowPet.Set(true);
    if (autoEquipped) EventCenter::PostEvent(OnFirstPetEvent{.Id = id});
  }
  EventCenter::PostEvent<OnPetDataUpdated>();
}

void SaveDataManager::HatHasBeenViewed(int id) {
  MarkViewed(Saved::HeadIdHaventEquipped, id);
}
void SaveDataManager::OutfitHasBeenViewed(int id) {
  MarkViewed(Saved::OutfitIdHaventEquipped, id);
}
void SaveDataManager::PetHasBeenViewed(int id) {
  MarkViewed(Saved::PetIdHaventEquipped, id);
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
  // Hats are counted by value because UnlockNewHat can store false. Outfits and pets are stored
  // here as true alone, so their number of entries will do.
  const auto hats = std::ranges::count_if(UnlockedHeadIds(), [](const auto& hat) { return hat.second; });
  return static_cast<int>(hats + UnlockedOutfitIds().size() + UnlockedPetIds().size());
}
int SaveDataManager::GetTotalCustomizeationNum() const {
  // Takes one off just when the entry for no hat is there and true; otherwise the two totals are
  // the same.
  return GetTotalCustomizationNum() - (ValueOf(UnlockedHeadIds(), Constant::NOT_EQUIPPED_ID) ? 1 : 0);
}

// ---- the run

void SaveDataManager::OnApplicationPause() {
  const auto& server = framework::ServerTimeHelper::Instance();
  // Server time if it is synced, else the device's UTC clock. Set before the save below, so that
  // it goes into it.
  Saved::LastLogoutTime.Set(server.IsServerTimeSynced() ? server.ServerDateTime() : engine::Clock::UtcNow());
  CheckIfSaveGameData();
}

void SaveDataManager::SaveWhatWaits() {
  // Runs the waiting saves now instead of when they are due, in the order of the array: cash, cash
  // on tables, prices, goods.
  for (DelayedSave* save : delayedSaves_) save->Finish();
}
void SaveDataManager::OnSaveDue() {
  // One timer being due saves all that waits. Cash that went from a table to the player waits in
  // two timers; if each wrote for itself, a kill between the two writes would lose or double it.
  SaveTogether();
}

void SaveDataManager::CheckIfSaveGameData() {
  SaveAndWait();
  EventCenter::PostEvent<OnGameSavedEvent>();
}

void SaveDataManager::StopSaveData() {
  // Stop drops what waits, where Finish would write it.
  for (DelayedSave* save : delayedSaves_) save->Stop();
}

}  // namespace game
