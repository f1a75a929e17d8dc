#include "game/liveevents/LiveEventTokenShopItem.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/popups/PopupEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LiveEventTokenShopItem> registeredLiveEventTokenShopItem;

void GiveItem(const WardrobeItem& item, int cost) {
  item.Give();
  item.LogUnlock("live_event_shop", CurrencyType::LE_money, cost);
}

}  // namespace

engine::FieldList<LiveEventTokenShopItem> LiveEventTokenShopItem::Fields() {
  using Item = LiveEventTokenShopItem;
  return engine::Fields<&Item::itemIcon, &Item::tokenIcon, &Item::ownedObj, &Item::purchaseBtn,
                        &Item::itemAmountText, &Item::priceText>();
}

void LiveEventTokenShopItem::Init(const WardrobeItem& item, int cost) {
  Owner().SetActive(item.IsKnown());
  if (!item.IsKnown()) return;
  item_ = item;
  cost_ = cost;
  itemIcon->Show(item.Picture());
  itemAmountText->Owner().SetActive(false);
  Refresh();
  EventCenter::RegisterEvent<OnCurrencyUpdated, &LiveEventTokenShopItem::OnCurrencyChanged>(this);
}

void LiveEventTokenShopItem::InitMoneyItem(int price, int amount) {
  moneyRewardAmount_ = amount;
  cost_ = price;
  itemAmountText->Text = engine::Format("x{0:N0}", amount);
  Refresh();
  EventCenter::RegisterEvent<OnCurrencyUpdated, &LiveEventTokenShopItem::OnCurrencyChanged>(this);
}

Purchase LiveEventTokenShopItem::Offer() const {
  const auto give = [item = item_, cost = cost_, money = moneyRewardAmount_] {
    item.Type == CustomizeType::Invalid ? Wallet::Of(CurrencyType::Money).Gain(money) : GiveItem(item, cost);
  };
  return {.Currency = CurrencyType::LE_money, .Price = cost_, .Grant = give};
}

void LiveEventTokenShopItem::OnClickBuyItem() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  if (!IsOwned()) Offer().TryBuy();
  Refresh();
}

void LiveEventTokenShopItem::Refresh() {
  const bool isOwned = IsOwned();
  ownedObj->SetActive(isOwned);
  tokenIcon->Owner().SetActive(!isOwned);
  tokenIcon->Show(LiveEventManager::Instance().GetIcon(LiveEventIconType::ThemeCash));
  priceText->Owner().SetActive(!isOwned);
  priceText->Text = engine::Format("{0}k", static_cast<float>(cost_) / 1000);
  purchaseBtn->Interactable = !isOwned && Offer().CanPay();
}

void LiveEventTokenShopItem::OnCurrencyChanged(OnCurrencyUpdated& event) {
  if (event.type == CurrencyType::LE_money) Refresh();
}

}  // namespace game
