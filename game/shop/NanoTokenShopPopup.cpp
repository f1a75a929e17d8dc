/*
 * Fills a popup with one copied slot for each item of TokenStock and keeps the rows and the
 * countdown up to date. OnStart draws the rows and starts Watch, which looks at the clock once a
 * second. A purchase, the refresh event or a timer that has run out makes ShowItems throw the rows
 * away and build them anew. A row's buy button spends nothing itself: it opens the confirm popup,
 * whose events come back here to hide this one or to redraw it.
 */
#include "game/shop/NanoTokenShopPopup.h"

#include "engine/scene/Blueprint.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "framework/EventCenter.h"
#include "game/gacha/RarityLooks.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/TokenStock.h"
#include "game/terms/PopUpType.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/Wording.h"
#include "game/wallet/GemPurchaseButton.h"
#include "game/wallet/WalletEvents.h"
#include "game/wardrobe/CustomizeItemData.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<NanoTokenShopPopup> registeredNanoTokenShopPopup;

}  // namespace

engine::FieldList<NanoTokenShopPopup> NanoTokenShopPopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&NanoTokenShopPopup::shopItems, &NanoTokenShopPopup::slot,
                        &NanoTokenShopPopup::remainTimeText, &NanoTokenShopPopup::purse>();
}
engine::HandlerList NanoTokenShopPopup::Handlers() {
  return BasePopup::Handlers() + engine::Handlers<&NanoTokenShopPopup::OnClickInfoButton>();
}

void NanoTokenShopPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  EventCenter::RegisterEvent<OnBuyNanoTokenItem, &NanoTokenShopPopup::OnBought>(this);
  EventCenter::RegisterEvent<OnTokenShopRefreshTimmer, &NanoTokenShopPopup::ShowItems>(this);
  EventCenter::RegisterEvent<OnNanoTokenPurchaseConfirmPopupVisibleEvent,
                             &NanoTokenShopPopup::OnConfirmVisible>(this);
}

// The bars above make room for its own.
void NanoTokenShopPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  EventCenter::PostEvent(OnNanoTokenPopupVisibleEvent{.IsVisible = true});
}
void NanoTokenShopPopup::OnDisabled() {
  // In the reverse order of OnEnabled: the event goes out before the base class does its part.
  EventCenter::PostEvent(OnNanoTokenPopupVisibleEvent{.IsVisible = false});
  BaseFunctionPopup::OnDisabled();
}

void NanoTokenShopPopup::OnConfirmVisible(OnNanoTokenPurchaseConfirmPopupVisibleEvent& event) {
  // IsVisible speaks of the confirm popup, so true hides the shop and false brings it back.
  SetVisible(!event.IsVisible);
}

void NanoTokenShopPopup::OnStart() {
  purse->Init();
  ShowItems();
  StartTask(Watch());
  // What follows runs only until the flag is set, so whatever each start needs belongs above this
  // line.
  if (PlayerPrefsProperties::IsNanoTokenInfoShown()) return;
  PlayerPrefsProperties::IsNanoTokenInfoShown.Set(true);
  OnClickInfoButton();
}

engine::FrameTask NanoTokenShopPopup::Watch() {
  // The wait is the loop's step, so the first pass checks and writes the time before it waits at
  // all.
  for (;; co_await engine::RealSeconds(1)) {
    // The time is asked again for the label below, because a rebuild may come in between.
    if (TokenStock::TimeLeft() <= engine::TimeSpan()) ShowItems();
    TimeLeft::Put(*remainTimeText, TokenStock::TimeLeft(), "NanoTokenShopRemainTime");
  }
}

void NanoTokenShopPopup::ShowItems() {
  // Walks a copy of the child list, since destroying a child may change the list itself.
  for (engine::SceneObject* old : std::vector(shopItems->Children())) old->Destroy();
  for (const GachaData& item : TokenStock::Items()) ShowItem(item);
}

void NanoTokenShopPopup::ShowItem(const GachaData& item) {
  const auto data = item.GetItem();
  const engine::SceneObject& made = engine::Blueprint::GetTemplate(slot.Key)->Copy(shopItems.Get());
  made.Find<engine::Panel>()->Tint = RarityLooks::ColorOf(data->ItemRarity);
  made.FindChild("Face/Picture")->Find<engine::Image>()->Show(item.GetPicture());
  Wording::Put(*made.FindChild("Rarity")->Find<engine::Label>(),
               [rarity = data->ItemRarity] { return RarityLooks::NameOf(rarity); });
  // The mark and the button exclude each other: an owned item can't be bought from its row.
  made.FindChild("Owned")->SetActive(item.IsOwned());
  engine::SceneObject& buy = *made.FindChild("Buy");
  buy.SetActive(!item.IsOwned());
  buy.Find<GemPurchaseButton>()->SetPrice(data->GemValue);
  // Holds data by value: item is only a reference into the loop of ShowItems, which is long over
  // when the click comes.
  buy.Find<engine::Button>()->OnClick() += engine::Callback<>(this, [data] {
    EventCenter::PostEvent<OnUIInteractEvent>();
    BasePopup::StampClickOpenTime();
    UIManager::Instance()->ShowNanoTokenShopPurchaseConfirmPopup(data);
  });
}

void NanoTokenShopPopup::OnClickInfoButton() {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::NanoTokenInfo);
}

}  // namespace game
