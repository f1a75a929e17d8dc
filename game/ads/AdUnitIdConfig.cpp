#include "game/ads/AdUnitIdConfig.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Settings.h"
#include "framework/FlightHelper.h"
#include "game/tables/FlightTable.h"

namespace game {
namespace {

engine::PerRun<AdUnitIdConfig> units([] { return engine::LoadSettings<AdUnitIdConfig>("AdUnitIds"); });
engine::PerRun<AmazonApsAppConfiguration> slots([] {
  return engine::LoadSettings<AmazonApsAppConfiguration>("AdBidSlots");
});

}  // namespace

engine::FieldList<AdUnitIdConfig> AdUnitIdConfig::Fields() {
  using C = AdUnitIdConfig;
  return engine::Fields<&C::_singleRewardAdUnitId, &C::_singleInterstitialAdUnitId, &C::_bannerAdUnitId,
                        &C::_appOpenAdUnitId, &C::_highRewardAdUnitId, &C::_midRewardAdUnitId,
                        &C::_lowRewardAdUnitId, &C::_highInterstitialAdUnitId, &C::_midInterstitialAdUnitId,
                        &C::_lowInterstitialAdUnitId>();
}

const AdUnitIdConfig& AdUnitIdConfig::Current() {
  return *units;
}

std::string AdUnitIdConfig::Ask(const char* key, const std::string& otherwise) {
  return framework::FlightHelper::GetValue(FlightTable::AD_CONFIGS, key, "value", otherwise, false);
}

engine::FieldList<AmazonApsAppConfiguration> AmazonApsAppConfiguration::Fields() {
  using C = AmazonApsAppConfiguration;
  return engine::Fields<&C::_appId, &C::_bannerSlotId, &C::_interstitialSlotId, &C::_rewardedVideoSlotId>();
}

const AmazonApsAppConfiguration& AmazonApsAppConfiguration::Current() {
  return *slots;
}

}  // namespace game
