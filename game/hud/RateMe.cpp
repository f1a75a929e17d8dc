/*
 * Asks for a rating after a purchase, through an Offer made of a check and a task. The check
 * begins a new counting window once the old one has run out, and the task opens the popup and
 * waits for its closing. The saved count and time are the same that the offer in RateMePopUp.cpp
 * uses, so both draw on one quota.
 */
#include "engine/base/Clock.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/RateMeHelper.h"
#include "game/stage/Offers.h"
#include "game/tables/GameConfigTable.h"

namespace game {
// ---- when the game offers it by itself

namespace {

using Saved = PlayerPrefsProperties;

bool IsQuestionDue() {
  const engine::DateTime now = engine::Clock::UtcNow();
  const auto interval = engine::TimeSpan::FromHours(GameConfigTable::RateMeIntervalHours());
  if (now >= Saved::LastRateMeShowTime() + interval) {
    Saved::RateMeShownCount.Set(0);
    Saved::LastRateMeShowTime.Set(now);
  }
  return GameConfigTable::CanShowRateMe() && Saved::RateMeShownCount() < GameConfigTable::MaxRateMeCount() &&
         RateMeHelper::Instance().ShouldShowRateMe() && !Saved::HasNoAds();
}
engine::FrameTask AskForRating() {
  // Counted before the popup opens, so that an asking counts whatever the player answers.
  Saved::RateMeShownCount.Set(Saved::RateMeShownCount() + 1);
  UIManager::Instance()->OpenPopUp(PopUpType::RateMe);
  co_await BasePopup::UntilClosed(PopUpType::RateMe);
}
const Offer ratingAfterPurchase{OfferMoment::Purchase, 70, &IsQuestionDue, &AskForRating};

}  // namespace

}  // namespace game
