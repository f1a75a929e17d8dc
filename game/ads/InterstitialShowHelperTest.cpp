#include "game/ads/AdProperties.h"
#include "game/ads/AdsTest.h"
#include "game/ads/InterstitialShowConfig.h"
#include "game/ads/InterstitialShowHelper.h"
#include "game/ads/LocationManager.h"

namespace game {
namespace {

TEST_F(AdsTest, ProgressCountsAnewOnlyAfterAnInterruption) {
  Begin();
  const int least = std::max(1, InterstitialShowConfig::Instance()
                                    .GetInterstitialShowData(TieredCountries::kTier1)
                                    .OptInInitialLevelShow);
  for (int i = 0; i < least; ++i) {
    EXPECT_FALSE(InterstitialShowHelper::CanShowInterstitial()) << i;
    InterstitialShowHelper::CheckIfResetProgress();
    InterstitialShowHelper::IncrementIntervalProgress();
  }
  EXPECT_TRUE(InterstitialShowHelper::CanShowInterstitial());
  EXPECT_EQ(PlayerPrefsProperties::IntervalProgress(), least);
  InterstitialShowHelper::CheckIfResetProgress();
  EXPECT_EQ(PlayerPrefsProperties::IntervalProgress(), 0);
}

}  // namespace
}  // namespace game
