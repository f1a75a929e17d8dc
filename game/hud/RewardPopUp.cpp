/*
 * Shows one popup in three layouts: money to start a store with, a hat, or the way to the town
 * map. Each public method fills its own layout and leaves the rest to Show, which switches the
 * layouts, opens the popup and announces it; with nothing to hand over, Refuse returns it to the
 * pool instead. The layout that is on later decides which event the closing sends. The UIManager
 * methods fetch the popup and pass the callback on. A listener for gifts and an offer at arrival
 * use them, and that offer credits the money itself.
 */
#include "game/hud/RewardPopUp.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/StoreConfigTable.h"
#include "game/popups/PopupPool.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/ShopEvents.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RewardPopUp> registeredRewardPopUp;

}  // namespace

engine::FieldList<RewardPopUp> RewardPopUp::Fields() {
  using P = RewardPopUp;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::buttonText, &P::preRegRewardObj, &P::hatImage, &P::startUpMoneyRewardObj,
                        &P::moneyText, &P::unlockTownMapObj, &P::unlockTownMapText>();
}

// Only displays the amount; the money has been credited by GiveStartMoney before.
void RewardPopUp::ShowStartUpMoney(int money, engine::Callback<> onClose) {
  if (money <= 0) return Refuse(onClose);
  moneyText->Text = engine::Format("{0:N0}", money);
  Show(startUpMoneyRewardObj, "Claim", std::move(onClose));
}

void RewardPopUp::ShowPreRegReward(std::optional<int> customizeId) {
  // Only a missing id is refused; 0 counts as a hat like any other number.
  if (!customizeId) return Refuse({});
  hatImage->Show(InGameDataManager::GetHatSprite(*customizeId));
  Show(preRegRewardObj, "Claim", {});
}

void RewardPopUp::ShowUnlockTownMap(engine::Callback<> onClose) {
  const bool isFirstStore = PlayerPrefsProperties::CurrentMap() == MapName::Map1_FarmersMarket;
  // The feature switch goes first: with it on, the text is the same for every store. Only with it
  // off does the first store get a text of its own.
  const char* text = EnableFeatureTable::EnableStoreUnlockPlot() ? "GoNextStoreThroughTownMap"
                     : isFirstStore                              ? "UnlockTownMap"
                                                                 : "OpenYourNextStore";
  unlockTownMapText->Text =
      "<font-weight=\"300\">" + LocalizationHelperBase::GetText(text) + "</font-weight>";
  Show(unlockTownMapObj, "Continue", std::move(onClose));
}

void RewardPopUp::Show(const engine::Ref<engine::SceneObject>& layout, const char* button,
                       engine::Callback<> onClose) {
  // Turns off the other two as well, since the popup may come back from the pool with an earlier
  // layout still on.
  for (const auto& any : {preRegRewardObj, startUpMoneyRewardObj, unlockTownMapObj}) {
    any->SetActive(any == layout);
  }
  ShowPopUp({}, std::move(onClose));
  Wording::Put(*buttonText, button);
  EventCenter::PostEvent(OnShowPopupEventWithData{.popUpType = popUpType, .thisPopup = this});
}

// Nobody sees it, and whoever waits for it goes on.
void RewardPopUp::Refuse(const engine::Callback<>& onClose) {
  // Returned before the callback runs, so that whatever follows finds the popup already given
  // back.
  PopupPool::Instance()->ReturnPopupToPool(type, this);
  onClose();
}

void RewardPopUp::TellClosing() const {
  // Asks for the object's own switch, the one that Show set. What remains is the town map, which
  // closes like any other popup.
  if (startUpMoneyRewardObj->IsActiveSelf()) {
    EventCenter::PostEvent<OnClaimCashEvent>();
  } else if (preRegRewardObj->IsActiveSelf()) {
    EventCenter::PostEvent<OnClaimItemEvent>();
  } else {
    BaseFunctionPopup::TellClosing();
  }
}

// ---- how the game opens it

void UIManager::ShowStartMoneyPopUp(int money, Callback onClose) {
  BasePopup::StampClickOpenTime();
  // The callback goes along twice: to Fetch, and by copy into the lambda, which hands it to the
  // popup.
  Fetch<RewardPopUp>(PopUpType::Reward, onClose,
                     [=](RewardPopUp& popup) { popup.ShowStartUpMoney(money, onClose); });
}

void UIManager::ShowPreRegReward(std::optional<int> customizeId) {
  BasePopup::StampClickOpenTime();
  Fetch<RewardPopUp>(PopUpType::Reward, {}, [=](RewardPopUp& popup) { popup.ShowPreRegReward(customizeId); });
}

void UIManager::ShowUnlockTownMapUI(Callback onClose) {
  SideMenu::Refresh();
  BasePopup::StampClickOpenTime();
  Fetch<RewardPopUp>(PopUpType::Reward, onClose,
                     [=](RewardPopUp& popup) { popup.ShowUnlockTownMap(onClose); });
}

// ---- when the game offers it by itself

namespace {

void ShowGift(OnGiftArrivedEvent& event) {
  // Without a UIManager the event passes and nothing is shown later. Nothing is unlocked here
  // either; this only displays the hat.
  if (auto* interface = UIManager::Instance()) interface->ShowPreRegReward(event.HatId);
}
// Holds the subscription for as long as the program runs, without any popup having to exist.
const framework::Hears<OnGiftArrivedEvent, &ShowGift> hearsOfGift;

// The money that a store begins with, once for each.
bool IsStartMoneyDue() {
  const MapName map = PlayerPrefsProperties::CurrentMap();
  return !SceneLoader::IsLiveEventLevel() && map != MapName::Map1_FarmersMarket &&
         !Contains(SaveDataManager::Instance().IsStartUpMoneyToken(), map);
}
engine::FrameTask GiveStartMoney() {
  SaveDataManager& player = SaveDataManager::Instance();
  const MapName map = PlayerPrefsProperties::CurrentMap();
  // Read before the money is added, for the bar to count from at the end. With 200 in hand and 500
  // given, the balance is 700 while the popup is open, and the bar then starts from 200.
  const int before = player.CurrentMoney();
  const int amount = StoreConfigTable::Instance().GetStoreStartMoney(map);
  player.ChangeMoneyAmount(amount);
  // Set before the popup opens and also when the amount is 0, so that a store without start money
  // isn't due again at the next arrival.
  player.AddStartUpMoneyToken(map);
  if (amount <= 0) co_return;
  UIManager::Instance()->ShowStartMoneyPopUp(amount);
  // The offer isn't over until the popup is closed, and the bar moves only when nothing covers it.
  co_await BasePopup::UntilClosed(PopUpType::Reward);
  Wallet::Of(CurrencyType::Money).ShowFrom(before, /*isNoAnim=*/false);
}
// Before all greetings: he has nothing to begin with.
const Offer startMoneyAtArrival{OfferMoment::Arrival, 15, &IsStartMoneyDue, &GiveStartMoney, Manner::AtOnce};

}  // namespace

}  // namespace game
