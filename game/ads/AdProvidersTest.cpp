/*
 * Runs the AdMob and MAX providers against a scripted ad service and checks what their callers get
 * to see. A test sets the fields of Script() to say how loads and shows end, lets time go by with
 * Pass, and then looks at the answers, the posted events or the visible state. The full-screen
 * kinds share one table of cases, while banners have their own test because they appear without
 * being asked for again.
 */
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "framework/EventCenter.h"
#include "game/ads/AdMobAdProviders.h"
#include "game/ads/AdsTest.h"
#include "game/ads/MaxAdProviders.h"
#include "game/services/AdEvents.h"
#include "game/services/FirebaseHelper.h"

namespace game {
namespace {

using Provider = std::shared_ptr<FullScreenAdProvider>;

class AdProvidersTest : public AdsTest {
 protected:
  // New providers for each case, so that no loaded advertisement or waiting callback is carried
  // over from the one before.
  static std::vector<Provider> MakeAll() {
    return {std::make_shared<AdMobRewardedVideoAdProvider>("a"),
            std::make_shared<AdMobInterstitialAdProvider>("b"),
            std::make_shared<AdMobAppOpenAdProvider>("c"),
            std::make_shared<AdMobRewardedPreloadAdProvider>("d", "rv", 2),
            std::make_shared<AdMobInterstitialPreloadAdProvider>("e", "int", 2),
            std::make_shared<AdMobAppOpenAdPreloadProvider>("f", "open", 1),
            std::make_shared<MaxRewardedVideoAdProvider>("g", "slot"),
            std::make_shared<MaxInterstitialAdProvider>("h", "slot")};
  }
  void Load(FullScreenAdProvider& provider) {
    provider.Setup();
    // Only this family has a Load; the preloaded ones are expected to be ready after Setup and
    // some time.
    if (auto* loading = dynamic_cast<LoadingAdProvider*>(&provider)) loading->Load({});
    Pass(2);
  }
  // "+" and "-" for each answer.
  AdResultCallback Note() {
    return {&listener_, [this](const AdProviderResult& result) {
              // Providers may get their notices on another thread, but the answer has to reach the
              // game on the one that runs the test.
              EXPECT_TRUE(std::this_thread::get_id() == thread_);
              answers += result.Flag ? "+" : "-";
            }};
  }

  std::string answers;

 private:
  engine::Object listener_;
  const std::thread::id thread_ = std::this_thread::get_id();
};

TEST_F(AdProvidersTest, AnswerOnceWhetherTheyWereSeenAndEarned) {
  struct Case {
    const char* show;
    const char* rewarded;
    const char* other;
  };
  Begin();
  // The whole table runs twice, the second time with the service's notices coming from another
  // thread.
  for (const bool isOnOtherThread : {false, true}) {
    Script().isOnOtherThread = isOnOtherThread;
    // "unpaid" is a show that ends without a reward, so it counts as failed for rewarded videos
    // only. "silent" is one that the service doesn't report the end of, so no answer is expected
    // yet.
    for (const auto& [show, rewarded, other] :
         {Case{"well", "+", "+"}, Case{"unpaid", "-", "+"}, Case{"fail", "-", "-"}, Case{"silent", "", ""}}) {
      Script().show = show;
      for (const Provider& provider : MakeAll()) {
        SCOPED_TRACE(std::string(show) + engine::TypeName(typeid(*provider)));
        answers = "";
        provider->Show("early", Note());
        // Nothing is loaded yet, so the answer is a refusal that comes before Show returns.
        EXPECT_EQ(answers, "-");
        Load(*provider);
        ASSERT_TRUE(provider->IsReady());
        answers = "";
        provider->Show("test", Note());
        EXPECT_TRUE(provider->IsShowing());
        Pass(11);
        EXPECT_EQ(answers, provider->AdType() == AdType::RewardedVideo ? rewarded : other);
        // In the silent case this brings the missing answer; in the others it must not add a
        // second one. Either way the length ends at 1.
        provider->GiveUp();
        EXPECT_EQ(answers.size(), 1u);
        EXPECT_FALSE(provider->IsShowing());
      }
    }
  }
}

TEST_F(AdProvidersTest, TellWhatTheyHaveEarned) {
  Begin();
  FirebaseHelper::Instance().Init({});
  std::string story;
  const engine::Object listener;
  framework::EventCenter::RegisterEvent<OnAdsEventV2>(
      {&listener, [&](OnAdsEventV2& event) {
         // Both kinds of event are gathered in one string, so the comparison below checks their
         // order as well.
         story += event.network + " " + std::string(engine::EnumText(event.state)) + ", ";
       }});
  AdMobRewardedVideoAdProvider usual("a");
  MaxRewardedVideoAdProvider other("b", "slot");
  for (FullScreenAdProvider* provider :
       {static_cast<FullScreenAdProvider*>(&usual), static_cast<FullScreenAdProvider*>(&other)}) {
    Load(*provider);
    provider->Show("test", {});
    Pass(1);
  }
  // Each provider gives an Attempt and then a Success. In the Success, AdMob's adapter class has
  // become films through GetAdNetwrokName, while MAX keeps the class name as it came.
  EXPECT_EQ(story,
            "com.brimvel.films.FilmAdapter Attempt, films Success, IronSource Attempt, "
            "com.brimvel.films.FilmAdapter Success, ");
  const std::string impressions = engine::Files::ReadText(engine::Folders::Data() + "/firebase.jsonl");
  // Both searches end at the same place only if there is no second entry; the check below finds
  // the one of MAX's unit b.
  EXPECT_EQ(impressions.find("ad_impression"),
            impressions.rfind("ad_impression"));  // the usual one's is known
  EXPECT_NE(impressions.find(R"("ad_unit_name":"b","ad_format":"REWARDED")"), std::string::npos)
      << impressions;
}

// Nobody asks again who wanted to see it before it was there.
TEST_F(AdProvidersTest, BannersAppearOnceTheyAreLoaded) {
  Begin();
  AdMobBannerAdProvider usual("a");
  AdMobBannerPreloadAdProvider preloaded("b", 2);
  MaxBannerAdProvider other("c", "slot", 0);
  for (BannerAdProvider* banner :
       {static_cast<BannerAdProvider*>(&usual), static_cast<BannerAdProvider*>(&preloaded),
        static_cast<BannerAdProvider*>(&other)}) {
    banner->Setup();
    // Asked for before anything is loaded: it isn't visible yet, but the wish has to be
    // remembered.
    banner->ToggleVisibility(true);
    EXPECT_FALSE(banner->IsShowing());
    Pass(3);
    EXPECT_TRUE(banner->IsShowing());
    // From here on loads fail, and after a while the banner has to be gone instead of staying with
    // its old content.
    Script().load = "fail";
    Pass(62);
    EXPECT_FALSE(banner->IsShowing());
    // Loads work again, so the banner has to come back without a new ToggleVisibility. This also
    // leaves the script as the next banner in the loop needs it.
    Script().load = "well";
    Pass(70);
    EXPECT_TRUE(banner->IsShowing());
    banner->ToggleVisibility(false);
    EXPECT_FALSE(banner->IsShowing());
  }
}

}  // namespace
}  // namespace game
