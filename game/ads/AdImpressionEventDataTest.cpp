#include "game/ads/AdImpressionEventData.h"
#include "game/ads/AdSourceTracker.h"
#include "game/ads/AdsTest.h"

namespace game {
namespace {

TEST_F(AdsTest, WhatNobodyHasToldReadsAsUnset) {
  class Film : public AdImpressionEventData {
   public:
    Film() { _adType = "film"; }
    std::string Currency() const override { return "USD"; }
  };
  const Film film;
  const AdImpressionEventData& record = film;
  EXPECT_EQ(record.AdType().value_or("") + record.Currency() + record.Country(), "filmUSDUNSET VALUE");
  EXPECT_EQ(record.AppVersion(), framework::ApplicationInfo::Version());
  EXPECT_FALSE(ImpressionDataObject().AdType());
  EXPECT_EQ(ImpressionDataObject().Country(), "unset");
  EXPECT_EQ(AdSourceTracker::GetCurrentSource(), "undefined");
}

}  // namespace
}  // namespace game
