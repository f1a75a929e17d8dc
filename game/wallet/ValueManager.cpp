#include "game/wallet/ValueManager.h"

#include "framework/EventCenter.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/save/StateProperties.h"
#include "game/tables/Constant.h"
#include "game/tables/ItemDataTable.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<ValueManager> registeredValueManager;

void DebugSet(CurrencyType type, void (SaveDataManager::*set)(int amount), int amount) {
  const Wallet wallet = Wallet::Of(type);
  const int before = wallet.Amount();
  (SaveDataManager::Instance().*set)(amount);
  wallet.ShowFrom(before);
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
  Wallet::Of(CurrencyType::Money).Change(changeAmount, isNoAnim);
}

void ValueManager::ChangeGemAmount(int changeAmount, bool isNoAnim) {
  Wallet::Of(CurrencyType::Gem).Change(changeAmount, isNoAnim);
}

void ValueManager::ChangeRvTicketAmount(int changeAmount, bool isNoAnim) {
  Wallet::Of(CurrencyType::RvTicket).Change(changeAmount, isNoAnim);
}

void ValueManager::ChangeNanoTokenAmount(int changeAmount, bool isNoAnim) {
  Wallet::Of(CurrencyType::NanoToken).Change(changeAmount, isNoAnim);
}

void ValueManager::DebugSetMoneyAmount(int setAmount) {
  DebugSet(CurrencyType::Money, &SaveDataManager::SetMoneyAmount, setAmount);
  PlayerPrefsProperties::Money.Set(setAmount);
}

void ValueManager::DebugSetGemAmount(int setAmount) {
  DebugSet(CurrencyType::Gem, &SaveDataManager::SetGemAmount, setAmount);
  EventCenter::PostEvent<OnCheckGemPriceBtn>();
}

void ValueManager::DebugSetRvTicketAmount(int setAmount) {
  DebugSet(CurrencyType::RvTicket, &SaveDataManager::SetRvTicketAmount, setAmount);
}

void ValueManager::DebugSetNanoTokenAmount(int setAmount) {
  DebugSet(CurrencyType::NanoToken, &SaveDataManager::SetNanoTokenAmount, setAmount);
}

void ValueManager::DebugSetLiveEventMoney(int setAmount) {
  Wallet::Of(CurrencyType::LE_money).Gain(setAmount, true);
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

}  // namespace game
