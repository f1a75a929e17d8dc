#include "framework/EventCenter.h"
#include "game/ads/AdsTest.h"
#include "game/services/ConsentEvents.h"
#include "platform/ads/MobileAds.h"

namespace game {
namespace {

const std::vector<AdType> kAll{AdType::Banner, AdType::Interstitial, AdType::RewardedVideo};

class AdMediationTest : public AdsTest {
 protected:
  AdMediation& Usual() { return *AdmobAdNetworkMediation::Instance(); }
};

TEST_F(AdMediationTest, StartsAfterFailuresAndThenHasVideos) {
  Begin();
  for (AdMediation* mediation : {static_cast<AdMediation*>(AdmobAdNetworkMediation::Instance()),
                                 static_cast<AdMediation*>(MaxAdNetworkMediation::Instance())}) {
    Script().start = "fail";
    mediation->InitializeNetwork(kAll);
    Pass(8);  // longer than it waits before it loads all the same
    EXPECT_FALSE(mediation->IsInitialized());
    EXPECT_FALSE(mediation->IsAdOfAdTypeAvailable(AdType::RewardedVideo));
    Script().start = "well";
    Pass(12);
    EXPECT_TRUE(mediation->IsInitialized() && mediation->IsRetry());
    EXPECT_TRUE(mediation->IsAdOfAdTypeAvailable(AdType::RewardedVideo));
    EXPECT_TRUE(mediation->IsAdOfAdTypeAvailable(AdType::Interstitial));
    EXPECT_TRUE(mediation->IsAdOfAdTypeAvailable(AdType::Banner));
  }
}

TEST_F(AdMediationTest, WaitsLongerAfterEachFailedLoad) {
  Begin();
  AdReloadHandler handler;
  std::string waits;
  for (int i = 0; i < 8; ++i) {
    handler.OnAdRequestFailed();
    waits += std::to_string(handler.WaitingTime()) + " ";
  }
  EXPECT_EQ(waits, "2 4 8 16 32 64 64 64 ");
  handler.OnAdRequestSuccess();
  EXPECT_EQ(handler.WaitingTime(), 2);

  Script().load = "fail";
  Script().loadSeconds = 0;
  Usual().InitializeNetwork({AdType::RewardedVideo});
  Pass(1 + 2 + 4);  // the third try is out
  Script().load = "well";
  Pass(7);
  EXPECT_FALSE(Usual().IsAdOfAdTypeAvailable(AdType::RewardedVideo));
  Pass(2);
  EXPECT_TRUE(Usual().IsAdOfAdTypeAvailable(AdType::RewardedVideo));
}

TEST_F(AdMediationTest, TellsAllNetworksWhatThePlayerAllows) {
  Begin();
  for (const bool isAllowed : {true, false}) {
    framework::EventCenter::PostEvent(OnConsentEvent{.IsPersonalised = isAllowed});
    framework::EventCenter::PostEvent(OnDoNotSellEvent{.DoNotSell = !isAllowed});
    std::string told;
    for (const char* setting :
         {"AppLovin.HasUserConsent", "Max.HasUserConsent", "Pangle.GDPRConsent", "DTExchange.CCPAString"}) {
      told += platform::MobileAds::GetTold(setting) + " ";
    }
    EXPECT_EQ(told, isAllowed ? "true true 1 1YNN " : "false false 0 1YYN ");
  }
}

TEST_F(AdMediationTest, KeepsVideosForWhoHasBoughtSomething) {
  for (const char* preloads : {"0", "1"}) {
    Begin({{"EnableFeature", std::string("pk_key,value\nEnableAdmobPreloadApi,") + preloads + "\n"}});
    Usual().InitializeNetwork(kAll);
    Pass(4);
    ASSERT_TRUE(Usual().IsAdOfAdTypeAvailable(AdType::Interstitial));
    Usual().RemoveAdsExceptRv();
    EXPECT_FALSE(Usual().IsAdOfAdTypeAvailable(AdType::Interstitial));
    EXPECT_FALSE(Usual().ToggleBannerAdVisibility(true));
    EXPECT_TRUE(Usual().IsAdOfAdTypeAvailable(AdType::RewardedVideo));
    Usual().RemoveAds();
    EXPECT_FALSE(Usual().IsAdOfAdTypeAvailable(AdType::RewardedVideo));
    Usual().ReInitRvAd();
    Pass(4);
    EXPECT_TRUE(Usual().IsAdOfAdTypeAvailable(AdType::RewardedVideo));
    EXPECT_FALSE(Usual().IsAdOfAdTypeAvailable(AdType::Interstitial));
    End();
  }
}

// The player may want videos while the service is still starting for the rest.
TEST_F(AdMediationTest, BringsVideosThatWereWantedDuringTheStart) {
  Begin();
  Usual().InitializeNetwork({AdType::Banner});
  Usual().ReInitRvAd();
  Pass(4);
  EXPECT_TRUE(Usual().IsAdOfAdTypeAvailable(AdType::RewardedVideo));
  EXPECT_FALSE(Usual().IsAdOfAdTypeAvailable(AdType::Interstitial));
}

}  // namespace
}  // namespace game
