#include "game/ads/InterstitialShowHelper.h"

#include "engine/base/PerRun.h"
#include "game/ads/AdProperties.h"
#include "game/ads/InterstitialShowConfig.h"
#include "game/ads/LocationManager.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

engine::PerRun<bool> isReset;

}  // namespace

void InterstitialShowHelper::IncrementIntervalProgress() {
  Saved::IntervalProgress.Set(Saved::IntervalProgress() + 1);
}

bool InterstitialShowHelper::CanShowInterstitial() {
  const auto* location = LocationManager::Instance();
  const int tier = location ? location->CurrentTier() : TieredCountries::kTier1;
  const int least = InterstitialShowConfig::Instance().GetInterstitialShowData(tier).OptInInitialLevelShow;
  const int progress = Saved::IntervalProgress();
  if (progress == 0 || progress < least) return false;
  *isReset = true;
  return true;
}

void InterstitialShowHelper::CheckIfResetProgress() {
  if (std::exchange(*isReset, false)) Saved::IntervalProgress.Set(0);
}

}  // namespace game
