#include "game/shop/NoAdsPopup.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"

namespace game {
namespace {

const engine::Registered<NoAdsPopup> registeredNoAdsPopup;

}  // namespace

void NoAdsPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  framework::EventCenter::RegisterEvent<NoAdsEvent, &NoAdsPopup::OnNoAds>(this);
}

}  // namespace game
