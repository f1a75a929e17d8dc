#include "game/shop/RollingOffersPopUp.h"

#include "engine/base/PerRun.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/ServerNow.h"
#include "game/services/Reminder.h"
#include "game/shop/RollingOffer.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RollingOffersPopUp> registeredRollingOffersPopUp;
engine::PerRun<bool> wereOffersShown;

constexpr size_t kSeen = 3;
constexpr float kSecondsToNext = 0.48f;

size_t FirstOffer() {
  return static_cast<size_t>(PlayerPrefsProperties::CurrentFirstRollingOfferInfoIndex());
}
const std::vector<RollingOfferConfigsTable::Row>& OfferChain() {
  return RollingOfferConfigsTable::Instance().DataList();
}

}  // namespace

engine::FieldList<RollingOffersPopUp> RollingOffersPopUp::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&RollingOffersPopUp::rollingOffers, &RollingOffersPopUp::card,
                        &RollingOffersPopUp::infoText>();
}

bool RollingOffersPopUp::HasOffers() {
  return FirstOffer() < OfferChain().size();
}
bool RollingOffersPopUp::IsNextFree() {
  return HasOffers() && OfferChain()[FirstOffer()]->isFree;
}
bool RollingOffersPopUp::IsFirstTimeShowing() {
  return !*wereOffersShown;
}

void RollingOffersPopUp::OnCreated() {
  BaseFunctionPopup::OnCreated();
  *wereOffersShown = true;
  EventCenter::RegisterEvent<OnRollingRewardClaimed, &RollingOffersPopUp::OnClaimed>(this);
}

void RollingOffersPopUp::OnStart() {
  ShowOffers();
  StartTask(Watch());
}

engine::FrameTask RollingOffersPopUp::Watch() {
  for (;; co_await engine::RealSeconds(1)) {
    const engine::DateTime now = ServerNow();
    TimeLeft::Put(*infoText, now.Date() + engine::TimeSpan::FromDays(1) - now, "NanoTokenShopRemainTime");
  }
}

// ---- the next ones of the chain; only the first can be had

void RollingOffersPopUp::ShowOffers() {
  for (engine::SceneObject* old : std::vector(rollingOffers->Children())) old->Destroy();
  const auto looks = engine::Blueprint::GetTemplate(card.Key);
  for (size_t i = FirstOffer(); i < std::min(FirstOffer() + kSeen, OfferChain().size()); ++i) {
    looks->Copy(rollingOffers.Get())
        .Find<RollingOffer>()
        ->SetRollingOffer(OfferChain()[i], i != FirstOffer());
  }
}

void RollingOffersPopUp::OnClaimed() {
  LogChoice("confirm");
  SideMenu::Refresh();
  StartTask(RefreshOffers());
}

engine::FrameTask RollingOffersPopUp::RefreshOffers() {
  if (!WeakDevice::Is()) {
    rollingOffers->Children().front()->Find<engine::Animator>()->Play("Vanish");
    co_await engine::Seconds(kSecondsToNext);
  }
  HasOffers() ? ShowOffers() : OnClickCloseButton();
}

// ---- when the game offers it by itself

namespace {

bool AreOffersDueAtArrival() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  return EnableFeatureTable::EnableRollingOffer() && RollingOffersPopUp::HasOffers() &&
         !EnableFeatureTable::EnableRedDotNotificationSystem() &&
         PlayerPrefsProperties::IsRollingOfferUnlocked() &&
         PlayerPrefsProperties::CurrentFirstRollingOfferInfoIndex() < 1 && clock.IsServerTimeSynced() &&
         RollingOffersPopUp::IsFirstTimeShowing() &&
         clock.ServerDateTime().Date() != PlayerPrefsProperties::LastRollingOfferShowingDate();
}
engine::FrameTask ShowOffers() {
  PlayerPrefsProperties::LastRollingOfferShowingDate.Set(
      framework::ServerTimeHelper::Instance().ServerDateTime().Date());
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::RollingOffer);
  co_await BasePopup::UntilClosed(PopUpType::RollingOffer);
}
const Offer offersAtArrival{OfferMoment::Arrival, 50, &AreOffersDueAtArrival, &ShowOffers};

bool AreOffersNew() {
  return EnableFeatureTable::EnableRollingOffer() && GameConfigTable::CanShowRollingOffer() &&
         !PlayerPrefsProperties::IsRollingOfferUnlocked();
}
engine::FrameTask UnlockOffers() {
  PlayerPrefsProperties::IsRollingOfferUnlocked.Set(true);
  SideMenu::Refresh();
  co_return;
}
const Offer offersAfterPurchase{OfferMoment::Purchase, 20, &AreOffersNew, &UnlockOffers, Manner::AtOnce};

bool AreOffersThere() {
  return EnableFeatureTable::EnableRollingOffer() && PlayerPrefsProperties::IsRollingOfferUnlocked() &&
         RollingOffersPopUp::HasOffers() && framework::ServerTimeHelper::Instance().IsServerTimeSynced();
}
const MenuEntry offersEntry{{.name = "RollingOffer",
                             .opens = PopUpType::RollingOffer,
                             .order = 40,
                             .isShown = &AreOffersThere,
                             .hasGift = &RollingOffersPopUp::IsNextFree,
                             .logName = "open_rolling_offers"}};

bool WillOffersBeThere(engine::DateTime) {
  return PlayerPrefsProperties::IsRollingOfferUnlocked() && RollingOffersPopUp::HasOffers();
}
void FollowReminder(bool hasReturned) {
  if (!hasReturned || !UIManager::Instance()) return;  // whoever starts the game sees the store first
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::RollingOffer);
}
const Reminder offersReminder{{.tag = "BonusOffer",
                               .text = "BonusOffers_PushNotification",
                               .days = {kMonday},
                               .isDue = &WillOffersBeThere,
                               .follow = &FollowReminder}};

}  // namespace

}  // namespace game
