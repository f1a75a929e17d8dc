#include "game/wallet/ValueManager.h"

#include "framework/EventCenter.h"
#include "game/growth/StoreConfigTable.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/popups/UIManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/stage/SceneLoader.h"
#include "game/store/people/CustomerNeed.h"
#include "game/tables/Constant.h"
#include "game/tables/ItemDataTable.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<ValueManager> registeredValueManager;

void Announce(CurrencyType type, int from, int to, bool isNoAnim) {
  EventCenter::PostEvent(
      OnCurrencyUpdated{.initAmount = from, .targetAmount = to, .IsNoAnim = isNoAnim, .type = type});
}

void AnnounceChange(CurrencyType type, int amount, int change, bool isNoAnim) {
  Announce(type, amount, AddWithin(0, amount, change), isNoAnim);
}

}  // namespace

void ValueManager::OnCreated() {
  ManagerBase::OnCreated();
  EventCenter::RegisterEvent<OnResourceCollected, &ValueManager::OnCollected>(this);
}

void ValueManager::OnCollected(OnResourceCollected& event) {
  if (event.itemId == Constant::MONEY_ITEM_ID) ChangeMoneyAmount(event.amount);
}

// ---- currencies

void ValueManager::ChangeMoneyAmount(int changeAmount, bool isNoAnim) {
  SaveDataManager& player = SaveDataManager::Instance();
  AnnounceChange(CurrencyType::Money, player.CurrentMoney(), changeAmount, isNoAnim);
  player.ChangeMoneyAmount(changeAmount);
}

void ValueManager::ChangeGemAmount(int changeAmount, bool isNoAnim) {
  SaveDataManager& player = SaveDataManager::Instance();
  AnnounceChange(CurrencyType::Gem, player.CurrentGem(), changeAmount, isNoAnim);
  player.ChangeGemAmount(changeAmount);
}

void ValueManager::ChangeRvTicketAmount(int changeAmount, bool isNoAnim) {
  SaveDataManager& player = SaveDataManager::Instance();
  AnnounceChange(CurrencyType::RvTicket, player.CurrentRvTicket(), changeAmount, isNoAnim);
  player.ChangeRvTicketAmount(changeAmount);
}

void ValueManager::ChangeNanoTokenAmount(int changeAmount, bool isNoAnim) {
  CurrencyUIController* bars = CurrencyUIController::Instance();
  if (bars && !bars->isNanoTokenShow()) bars->ShowUI(CurrencyType::NanoToken, false);
  SaveDataManager& player = SaveDataManager::Instance();
  AnnounceChange(CurrencyType::NanoToken, player.CurrentNanoToken(), changeAmount, isNoAnim);
  player.ChangeNanoTokenAmount(changeAmount);
}

void ValueManager::DebugSetMoneyAmount(int setAmount) {
  SaveDataManager& player = SaveDataManager::Instance();
  Announce(CurrencyType::Money, player.CurrentMoney(), setAmount, true);
  PlayerPrefsProperties::Money.Set(setAmount);
  player.SetMoneyAmount(setAmount);
}

void ValueManager::DebugSetGemAmount(int setAmount) {
  SaveDataManager& player = SaveDataManager::Instance();
  Announce(CurrencyType::Gem, player.CurrentGem(), setAmount, true);
  player.SetGemAmount(setAmount);
  EventCenter::PostEvent<OnCheckGemPriceBtn>();
}

void ValueManager::DebugSetRvTicketAmount(int setAmount) {
  SaveDataManager& player = SaveDataManager::Instance();
  Announce(CurrencyType::RvTicket, player.CurrentRvTicket(), setAmount, true);
  player.SetRvTicketAmount(setAmount);
}

void ValueManager::DebugSetNanoTokenAmount(int setAmount) {
  SaveDataManager& player = SaveDataManager::Instance();
  Announce(CurrencyType::NanoToken, player.CurrentNanoToken(), setAmount, true);
  player.SetNanoTokenAmount(setAmount);
}

void ValueManager::DebugSetLiveEventMoney(int setAmount) {
  LiveEventManager& event = LiveEventManager::Instance();
  if (!event.IsEventStarted()) return;
  Announce(CurrencyType::LE_money, event.MoneyAmount(), setAmount, true);
  event.ChangeMoneyAmount(setAmount, false, true);
}

// ---- prices

int ValueManager::GetItemPrice(int itemId) const {
  const auto item = ItemDataTable::Instance().TryGetItemData(itemId);
  return item ? item->Price : 0;
}

int ValueManager::GetCarDeliveryItemPrice(int itemId) const {
  const auto item = ItemDataTable::Instance().TryGetItemData(itemId);
  return item ? item->CarDeliveryPrice : 0;
}

float ValueManager::GetItemGenerationTime(int itemId) const {
  const auto item = ItemDataTable::Instance().TryGetItemData(itemId);
  return item ? item->GenerateTime : 1;
}

ValueManager::Total ValueManager::GetTotalMoneyAmountAndItemNumForCustomerNeeds(
    const std::vector<CustomerNeed>& customerNeeds) const {
  Total total;
  for (const CustomerNeed& need : customerNeeds) {
    total.totalMoneyAmount += GetItemPrice(need.ResourceId) * need.CollectedResourcesAmount;
    total.itemNum += need.CollectedResourcesAmount;
  }
  return total;
}

int ValueManager::GetTotalMoneyAmountForCarDeliveryNeeds(
    const std::vector<int>& customerNeedTypes,
    const std::vector<CustomerNeed>& customerNeedsSortByType) const {
  int total = 0;
  for (const int itemId : customerNeedTypes) {
    total += GetCarDeliveryItemPrice(itemId) *
             customerNeedsSortByType.at(static_cast<size_t>(itemId)).CollectedResourcesAmount;
  }
  return total;
}

}  // namespace game
