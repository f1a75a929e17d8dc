/*
 * Drives the adapter through AdsHelper with scripted answers of the platform, while Pass lets time
 * go by. Callbacks add marks to the story: "+" for a success, "-" for a failure and "x" for the
 * end. Checks mostly take the story with std::exchange, so that the next step starts with an empty
 * one. The constructor sets the key and all three units, because Init gives up without them.
 */
#include "framework/CorvexApi.h"
#include "game/ads/AdsTest.h"
#include "game/ads/MaxSdkAdapter.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

class MaxSdkAdapterTest : public AdsTest {
 protected:
  MaxSdkAdapterTest() {
    Apply({});
    auto& settings = framework::GlobalContext::Environment();
    settings.maxSdkKey = "key";
    settings.android.maxSdkBannerAdUnitId = "b";
    settings.android.maxSdkInterstitialAdUnitId = "i";
    settings.android.maxSdkRewardedAdUnitId = "r";
  }
  engine::Callback<> Note(const std::string& text) {
    return {&listener_, [this, text] { story += text; }};
  }
  AdsHelper::Result NoteResult() {
    return [this](bool isSuccess) { story += isSuccess ? "+" : "-"; };
  }
  AdsHelper::Closed NoteEnd() {
    return [this] { story += "x"; };
  }

  std::string story;
  MaxSdkAdapter& adapter = MaxSdkAdapter::Instance();
  AdsHelper& helper = AdsHelper::Instance();

 private:
  engine::Object listener_;
};

TEST_F(MaxSdkAdapterTest, EachShowIsReportedAndTheNextOneLoaded) {
  // The answers come from another thread, so the marks also show that OnMainThread brings them
  // back.
  Script().isOnOtherThread = true;
  adapter.Init(Note("init "));
  adapter.WaitUntilSdkInitialized(Note("wait "));
  Pass(3);
  EXPECT_EQ(std::exchange(story, ""), "init wait ");
  // The adapter gives CorvexApi a function that reads the unit's FillTime, from the start of the
  // load to its success.
  EXPECT_NEAR(framework::CorvexApi::Instance().RewardVideoFillTime(), 1.5, 0.3);

  // A video closed too early pays nothing and only ends, hence "x". An interstitial counts as soon
  // as it is displayed, so "unpaid" still gives "+x". A failure gives "-" without an end.
  for (const auto& [show, video, interstitial] :
       {std::tuple("well", "+x", "+x"), {"unpaid", "x", "+x"}, {"fail", "-", "-"}}) {
    Script().show = show;
    helper.ShowRewardedVideoAd("a", NoteResult(), NoteEnd());
    Pass(13);
    EXPECT_EQ(std::exchange(story, ""), video) << show;
    helper.ShowInterstitialAd("b", NoteResult(), NoteEnd());
    Pass(13);
    EXPECT_EQ(std::exchange(story, ""), interstitial) << show;
    EXPECT_TRUE(helper.IsRewardedVideoAvailable() && helper.IsInterstitialAvailable()) << show;
  }
  // The checks of the unit, after 600 seconds and then every 150, have to replace what has grown
  // too old.
  Pass(3700);  // none of them may be shown for so long
  EXPECT_TRUE(helper.IsRewardedVideoAvailable() && helper.IsInterstitialAvailable());
}

TEST_F(MaxSdkAdapterTest, WaitsLongerAfterEachFailedLoad) {
  Script().load = "fail";
  Script().loadSeconds = 0;
  adapter.Init({}, MaxSdkAdapter::Interstitial);
  // Loads fail at the start and 2, 6 and 14 seconds after it. The fourth failure sets a wait of 16
  // seconds.
  Pass(1 + 2 + 4 + 8 + 1);
  Script().load = "well";
  // 29 seconds have gone by, but the next load is due 30 after the first one. Four more seconds
  // are enough.
  Pass(13);
  EXPECT_FALSE(helper.IsInterstitialAvailable());
  Pass(4);
  EXPECT_TRUE(helper.IsInterstitialAvailable());
  EXPECT_FALSE(helper.IsRewardedVideoAvailable());
}

TEST_F(MaxSdkAdapterTest, ABannerIsSeenOnlyWhileOneIsWanted) {
  platform::BannerView::SetPresenter([this](bool isShown) { story += isShown ? "+" : "-"; });
  adapter.Init();
  Pass(1);
  Script().load = "fail";
  helper.ShowBannerAd("a", AdsHelper::BannerPosition::Bottom);
  Pass(2);
  Script().load = "well";
  helper.SetBannerAdVisible(true);  // makes another one
  story = "";
  Pass(2);
  EXPECT_EQ(std::exchange(story, ""), "+");
  Pass(62);  // the next one
  EXPECT_EQ(std::exchange(story, ""), "+");
  helper.SetBannerAdVisible(false);
  Pass(100);  // others come meanwhile
  EXPECT_EQ(std::exchange(story, ""), "-");
  // The view already holds an advertisement, so showing gives "+" without a load, and destroying
  // it gives "-".
  helper.SetBannerAdVisible(true);
  helper.DestroyBannerAd();
  EXPECT_EQ(story, "+-");
}

TEST_F(MaxSdkAdapterTest, NeedsAllUnitsAndTakesThoseForOldDevicesWhereThereAreSome) {
  platform::AndroidBridge::Define("android.os.Build$VERSION").Set("SDK_INT", 9);
  auto& ids = framework::GlobalContext::Environment().android;
  // The missing banner stops Init although only interstitials are enabled, and it calls back at
  // once, without any Pass.
  ids.maxSdkBannerAdUnitId = "";
  adapter.Init(Note("none "), MaxSdkAdapter::Interstitial);
  EXPECT_EQ(std::exchange(story, ""), "none ");
  EXPECT_EQ(TakeLog(), "> MaxSdkAdapter: Can not find the MAX SDK banner Ad Unit ID! isLegacy=True\n");
  // The other two have no legacy id and fall back to "i" and "r".
  ids.maxSdkLegacyBannerAdUnitId = "old";
  adapter.Init(Note("started"), MaxSdkAdapter::Interstitial);
  Pass(3);
  EXPECT_EQ(story, "started");
  EXPECT_TRUE(helper.IsInterstitialAvailable());
}

}  // namespace
}  // namespace game
