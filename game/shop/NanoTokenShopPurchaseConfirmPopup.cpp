/*
 * Shows one item with its price, spends the tokens on confirmation and then turns into an offer to
 * wear it. UIManager fetches the popup and hands it the item through ShowPopUp, which has to come
 * before any click, as both click methods read itemData_. A successful purchase posts
 * OnBuyNanoTokenItem, on which the shop redraws its rows, and swaps the confirm button for the
 * equip button.
 */
#include "game/shop/NanoTokenShopPurchaseConfirmPopup.h"

#include "framework/EventCenter.h"
#include "game/gacha/GachaData.h"
#include "game/popups/UIManager.h"
#include "game/services/Localytics.h"
#include "game/shop/ShopEvents.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wallet/Purchase.h"
#include "game/wardrobe/CustomizeItemData.h"
#include "game/wardrobe/WardrobeEvents.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using framework::EventCenter;
using Popup = NanoTokenShopPurchaseConfirmPopup;

const engine::Registered<Popup> registeredNanoTokenShopPurchaseConfirmPopup;

}  // namespace

engine::FieldList<Popup> Popup::Fields() {
  return BaseFunctionPopup::Fields() + engine::Fields<&Popup::heading, &Popup::itemIcon, &Popup::titleText,
                                                      &Popup::confirmButton, &Popup::equipButton>();
}
engine::HandlerList Popup::Handlers() {
  return BasePopup::Handlers() + engine::Handlers<&Popup::OnClickConfirmButton, &Popup::OnClickEquipButton>();
}

void Popup::ShowPopUp(std::shared_ptr<const CustomizeItemData> item, engine::Callback<> onShow,
                      engine::Callback<> onClose) {
  // The parameter is empty after this move, so the lines below read itemData_. All is filled in
  // before the inherited ShowPopUp is called.
  itemData_ = std::move(item);
  itemIcon->Show(GachaData::Of(*itemData_).GetPicture());
  // The lambda keeps its own share of the item and so doesn't depend on this popup's member.
  Wording::Put(*titleText, [item = itemData_] { return item->GetLocalizedName(); });
  confirmButton->SetPrice(itemData_->GemValue);
  ShowPopUp(std::move(onShow), std::move(onClose));
}

// The shop below makes room for it.
void Popup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  EventCenter::PostEvent(OnNanoTokenPurchaseConfirmPopupVisibleEvent{.IsVisible = true});
}
void Popup::OnDisabled() {
  EventCenter::PostEvent(OnNanoTokenPurchaseConfirmPopupVisibleEvent{.IsVisible = false});
  BaseFunctionPopup::OnDisabled();
}

void Popup::OnClickConfirmButton() {
  const GachaData item = GachaData::Of(*itemData_);
  // Keeps a second click from paying again for what is already there.
  if (item.IsOwned()) return;
  // Grant refers to locals of this method, so the purchase must not be kept or run after it
  // returns.
  const Purchase purchase{
      .Currency = CurrencyType::NanoToken,
      .Price = itemData_->GemValue,
      .Source = "nano_token_shop",
      .ItemType = item.GetLogType(),
      .ItemId = std::to_string(itemData_->Id),
      .Grant = [&] { item.GetReward("nanotoken_shop", CurrencyType::NanoToken, itemData_->GemValue); }};
  // Logged before the attempt, so a purchase that fails counts as a confirmation too.
  LogChoice("confirm");
  // On failure nothing below happens: no events, and the confirm button stays.
  if (!purchase.TryBuy()) return;
  // The price goes in twice, as the cost and as the change of the balance: a price of 30 gives 30
  // and -30.
  Localytics::Log_SoftCurrencyPurchase(purchase.ItemId, purchase.ItemId, purchase.Price, purchase.Source,
                                       purchase.Currency, -purchase.Price);
  EventCenter::PostEvent<OnSpendNanotokensEvent>();
  OnBuyNanoTokenItem event;
  event.ItemData = itemData_;
  // Must come after the purchase, as the shop asks again what is owned when it redraws.
  EventCenter::PostEvent(event);
  heading->stringKey = "ForYou";
  heading->UpdateUI();
  confirmButton->Owner().SetActive(false);
  equipButton->SetActive(true);
}

void Popup::OnClickEquipButton() {
  LogChoice("quip", itemData_->ItemName);
  // Sent before PutOn, so a listener that runs at once still finds the item not put on by this
  // click.
  EventCenter::PostEvent<OnEquipCustomizationEvent>();
  WardrobeItem::Of(*itemData_).PutOn();
  OnClickCloseButton();
}

// ---- how the game opens it

void UIManager::ShowNanoTokenShopPurchaseConfirmPopup(std::shared_ptr<const CustomizeItemData> item,
                                                      Callback onShow, Callback onClose) {
  // Captures copies, so the lambda doesn't depend on this call's parameters still being there.
  Fetch<Popup>(PopUpType::NanoTokenShopPurchaseConfirm, onClose,
               [=](Popup& popup) { popup.ShowPopUp(item, onShow, onClose); });
}

}  // namespace game
