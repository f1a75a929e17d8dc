/*
 * Reports the no-ads popup to the analytics and has it close itself when NoAdsEvent arrives.
 * Opening is told to both Localytics and Firebase, closing to Firebase alone.
 */
#include "game/shop/NoAdsPopup.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"

namespace game {
namespace {

const engine::Registered<NoAdsPopup> registeredNoAdsPopup;

}  // namespace

void NoAdsPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  // OnNoAds closes by way of OnClickCloseButton, the same path as the player's own click.
  framework::EventCenter::RegisterEvent<NoAdsEvent, &NoAdsPopup::OnNoAds>(this);
}

void NoAdsPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  Localytics::Log_InteractWithMenu("other", "mainmenu", "open_no_ads_popup");
  FirebaseHelper::Instance().LogEvent("open_no_ads_popup");
}

void NoAdsPopup::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  FirebaseHelper::Instance().LogEvent("close_no_ads_popup");
}

}  // namespace game
