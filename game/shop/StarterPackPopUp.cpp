#include "game/shop/StarterPackPopUp.h"

#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/gacha/GachaData.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/LoginDay.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StoreStarterPackTable.h"
#include "game/shop/TimerManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<StarterPackPopUp> registeredStarterPackPopUp;
engine::PerRun<bool> wasPackShown;

}  // namespace

engine::FieldList<StarterPackPopUp> StarterPackPopUp::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&StarterPackPopUp::titleText, &StarterPackPopUp::specialText, &StarterPackPopUp::sale,
                        &StarterPackPopUp::gift, &StarterPackPopUp::giftPet, &StarterPackPopUp::giftGems>();
}

bool StarterPackPopUp::isShowed() {
  return *wasPackShown;
}

void StarterPackPopUp::OnCreated() {
  BaseFunctionPopup::OnCreated();
  EventCenter::RegisterEvent<OnBuyStarterPackEvent, &StarterPackPopUp::OnBought>(this);
  *wasPackShown = true;
  isGift_ = EnableFeatureTable::EnableWelcomePack();
  Wording::Put(*titleText, isGift_ ? "WelcomePack" : "STARTER_PACK");
  Wording::Put(*specialText, PlayerPrefsProperties::HasNoAds() ? "BestValue" : "4xValue");
  gift->SetActive(isGift_);
  sale->SetActive(!isGift_);
  const auto pack = StoreStarterPackTable::Instance().CurrentStarterPackData();
  if (!isGift_ || !pack) return;
  giftPet->Show(GachaData{.ItemType = RewardType::Pet, .Value = pack->petId}.GetPicture());
  giftGems->Text = engine::Format("{0:N0}", pack->giftGems);
}

// A present is the player's however he leaves.
void StarterPackPopUp::OnClickCloseButton() {
  if (std::exchange(isGift_, false)) GetWelcomePackReward();
  BaseFunctionPopup::OnClickCloseButton();
}

void StarterPackPopUp::OnBought(OnBuyStarterPackEvent& event) {
  if (!event.isRedeemCredit) OnClickCloseButton();
}

void StarterPackPopUp::GetWelcomePackReward() {
  const auto pack = StoreStarterPackTable::Instance().CurrentStarterPackData();
  if (!pack || PlayerPrefsProperties::StarterPackIsPurchased()) return;
  // The gems come to their bar once the gift was celebrated.
  if (EnableFeatureTable::EnableNonLEDIapAnim()) {
    EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = true, .CurrencyType = CurrencyType::Gem});
  }
  SaveDataManager& player = SaveDataManager::Instance();
  SaveTogether([&] {
    PlayerPrefsProperties::StarterPackIsPurchased.Set(true);
    Wallet::Of(CurrencyType::Gem).Gain(pack->giftGems);
    player.UnlockPet(pack->petId, true);
  });
  WardrobeItem{CustomizeType::Pet, pack->petId}.LogUnlock("welcome_pack");
  isFeastDue_ = true;
  EventCenter::PostEvent<OnGetWelcomePackEvent>();
}

void StarterPackPopUp::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  if (std::exchange(isFeastDue_, false)) EventCenter::PostEvent<OnPlayWelcomePackAnim>();
}

// ---- when the game offers it by itself

namespace {

// The game may end while a present is shown, and its scenes may begin anew.
const SavedValue<bool> isGiftPromised{"IsWelcomePackPromised"};

bool IsGiftWaiting() {
  return EnableFeatureTable::EnableWelcomePack() && isGiftPromised() &&
         !PlayerPrefsProperties::StarterPackIsPurchased() &&
         StoreStarterPackTable::Instance().CurrentStarterPackData();
}

bool IsPackDueAtArrival() {
  if (IsGiftWaiting()) return !SceneLoader::IsLiveEventLevel();
  const auto& clock = framework::ServerTimeHelper::Instance();
  const bool isOnOffer = EnableFeatureTable::EnableShowStarterPackPopUp() &&
                         GameConfigTable::CanShowStarterPack() &&
                         !PlayerPrefsProperties::StarterPackIsPurchased() && clock.IsServerTimeSynced() &&
                         clock.ServerDateTime() <= PlayerPrefsProperties::StarterPackExpireTime();
  return isOnOffer && !SceneLoader::IsLiveEventLevel() &&
         (EnableFeatureTable::EnableStarterPackPopupShowAlways() || LoginDay::Today().isFirstLocal ||
          !StarterPackPopUp::isShowed());
}
engine::FrameTask ShowPack() {
  UIManager::Instance()->OpenPopUp(PopUpType::StarterPack);
  co_await BasePopup::UntilClosed(PopUpType::StarterPack);
}
const Offer packAtArrival{OfferMoment::Arrival, 90, &IsPackDueAtArrival, &ShowPack, Manner::Novelty};

bool IsPackNew() {
  return EnableFeatureTable::EnableIapStoreFeature() && GameConfigTable::CanShowStarterPack() &&
         !PlayerPrefsProperties::StarterPackIsPurchased() &&
         PlayerPrefsProperties::StarterPackExpireTime() == engine::DateTime::Min();
}
engine::FrameTask UnlockPack() {
  isGiftPromised.Set(EnableFeatureTable::EnableWelcomePack());
  if (auto* timers = TimerManager::Instance()) timers->OnStarterPackUnlock();
  co_return;
}
const Offer packAfterPurchase{OfferMoment::Purchase, 40, &IsPackNew, &UnlockPack, Manner::AtOnce};

}  // namespace

}  // namespace game
