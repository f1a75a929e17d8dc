#include "framework/EventCenter.h"
#include "framework/PrivacyHelper.h"
#include "game/ads/AdsHelper.h"
#include "game/ads/AdsTest.h"

namespace game {
namespace {

class Network : public engine::Object, public IAdNetwork {
 public:
  bool hasAds = true;
  std::string calls;

  std::string GetNetworkName() const override { return "own"; }
  void CreateBannerAd(Edge) override { calls += "create "; }
  void SetBannerBackgroundColor(const engine::Color&) override {}
  void DestroyBannerAd() override { calls += "destroy "; }
  void SetBannerAdVisible(bool isVisible) override { calls += isVisible ? "show " : "hide "; }
  bool IsInterstitialAvailable() const override { return hasAds; }
  void ShowInterstitialAd() override { calls += "interstitial "; }
  bool IsRewardedVideoAvailable() const override { return hasAds; }
  void ShowRewardedVideoAd() override { calls += "video "; }
  void OptIn() override {}
  void OptOut() override { calls += "out "; }
};

TEST_F(AdsTest, TheFrameworksOwnWayTellsEachCallerOnce) {
  Begin();
  Network network;
  AdsHelper& helper = AdsHelper::Instance();
  helper.SetAdNetwork(&network);
  std::string story;
  framework::EventCenter::RegisterEvent<OnAdsEvent>(
      {&network, [&](OnAdsEvent& event) {
         story += event.network + std::string(engine::EnumText(event.state)) + " ";
       }});
  framework::EventCenter::RegisterEvent<OnAdsNoFillEvent>(
      {&network, [&](OnAdsNoFillEvent&) { story += "none "; }});
  const auto note = [&](const std::string& name) {
    return [&story, name](bool isSuccess) { story += name + (isSuccess ? "+ " : "- "); };
  };
  helper.ShowRewardedVideoAd("a", note("first"), {});
  helper.ShowRewardedVideoAd("b", note("second"), {});
  helper.OnRewardedVideoSuccess(1, "");
  helper.OnRewardedVideoSuccess(1, "other");
  EXPECT_EQ(story, "ownAttempt second+ ownSuccess otherSuccess ");
  story = "";
  network.hasAds = false;
  helper.ShowInterstitialAd("c", note("third"), {});
  EXPECT_EQ(story, "third- none ");

  helper.ShowBannerAd("d", AdsHelper::BannerPosition::Bottom);
  helper.OnBannerFailed();
  helper.SetBannerAdVisible(true);
  framework::PrivacyHelper::Instance().SetOptOut(true);
  EXPECT_EQ(network.calls, "video show create show create out ");
  std::string wins;
  for (int i = 0; i <= 21; ++i, helper.OnGameComplete(true)) {
    if (helper.ShouldShowGameWinInterstitial()) wins += std::to_string(i) + " ";
  }
  EXPECT_EQ(wins, "1 11 21 ");
}

}  // namespace
}  // namespace game
