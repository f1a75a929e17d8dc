#include "engine/base/Device.h"
#include "engine/picture/Display.h"
#include "framework/EventCenter.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AdsTest.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/ads/SandTimerCalculator.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

int offeredNum = 0;
engine::FrameTask CountOffer() {
  ++offeredNum;
  co_return;
}
const Offer sample{OfferMoment::Return, 0, [] { return true; }, &CountOffer};

class AdsManagerTest : public AdsTest {
 protected:
  void BeginWithVideos() {
    Begin();
    AdsManager::Instance();
    AdNetworkMediationInitializer::Instance().Init();
    Pass(4);
    ASSERT_TRUE(AdsManager::Instance().IsRewardedVideoAvailable());
  }
  void Watch(VideoButton button = VideoButton::Alone) {
    AdsManager::Instance().ShowRewardedVideoAd(
        "test", "", "", {&AdsManager::Instance(), [this](bool isEarned) { answers += isEarned ? "+" : "-"; }},
        button);
  }

  std::string answers;
};

TEST_F(AdsManagerTest, KnowsAWeakDevice) {
  Begin();
  const std::tuple<int, const char*, bool> cases[] = {{1600, "OpenGL ES 3.2 Vendor 1", true},
                                                      {1601, "OpenGL ES 3.2 Vendor 1", false},
                                                      {8000, "OpenGL ES 2.0", true}};
  for (const auto& [memory, graphics, isWeak] : cases) {
    engine::Device::Current().memorySize = memory;
    engine::Display::Current().version = graphics;
    AdsManager::Instance().RefreshLEDState();
    EXPECT_EQ(WeakDevice::Is(), isWeak) << memory << graphics;
  }
}

TEST_F(AdsManagerTest, PaysWhenTheRewardHasCome) {
  BeginWithVideos();
  Watch();
  Pass(5);
  EXPECT_EQ(answers, "");
  EXPECT_EQ(engine::Time::Scale(), 0);
  EXPECT_TRUE(AdsManager::Instance().IsPlayingAd());
  Pass(6);
  EXPECT_EQ(answers, "+");
  EXPECT_EQ(engine::Time::Scale(), 1);
  EXPECT_FALSE(AdsManager::Instance().IsPlayingAd());

  Script().show = "unpaid";
  Pass(4);
  Watch();
  Pass(11);
  EXPECT_EQ(answers, "+-");
  Wallet::Of(CurrencyType::RvTicket).Gain(1);
  Watch();
  EXPECT_EQ(answers, "+-+");
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 0);
}

TEST_F(AdsManagerTest, BringsNoBoxAfterAFilmBeforeThePlayerHasBeenAway) {
  BeginWithVideos();
  engine::SceneObject::Create("Offers").Add<Offers>();
  offeredNum = 0;
  Watch();
  Offers::Begin(OfferMoment::Return);
  Pass(90);
  EXPECT_EQ(answers, "+");
  EXPECT_EQ(offeredNum, 0);
  Offers::Begin(OfferMoment::Return);
  Pass(1);
  EXPECT_EQ(offeredNum, 1);
}

// A gift from the support ends what interrupts; what he asks for is his own choice.
TEST_F(AdsManagerTest, LeavesTheVideosToWhoeverHasNoAdsButWantsThem) {
  BeginWithVideos();
  PlayerPrefsProperties::HasNoAds.Set(true);
  framework::EventCenter::PostEvent(NoAdsEvent{.isRedeemCredit = true});
  EXPECT_FALSE(AdsManager::Instance().IsIntAvailable());
  Watch();
  Pass(11);
  EXPECT_EQ(answers, "+");
  PlayerPrefsProperties::EnableRvAd.Set(false);
  framework::EventCenter::PostEvent<OnUpdateRvToggle>();
  EXPECT_FALSE(AdsManager::Instance().IsRewardedVideoAvailable());
}

TEST_F(AdsManagerTest, TakesNoTicketWhereTicketsHaveButtonsOfTheirOwn) {
  BeginWithVideos();
  Wallet::Of(CurrencyType::RvTicket).Gain(3);
  Apply({{"EnableFeature", "pk_key,value\nEnableRvOrSkipitOpportunities,1\n"}});
  Watch(VideoButton::Alone);
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 2) << "nothing else there takes them";
  Script().load = "fail";  // the next one
  Watch(VideoButton::AmongOthers);
  Pass(11);
  EXPECT_EQ(answers, "++");
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 2);
  Watch(VideoButton::AmongOthers);
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 1);
}

// A network may say nothing at all, and the player can't wait for ever.
TEST_F(AdsManagerTest, GoesOnWhenNothingIsHeard) {
  BeginWithVideos();
  Script().show = "silent";
  Watch();
  Pass(2.5);
  EXPECT_EQ(engine::Time::Scale(), 0);
  Pass(1);
  EXPECT_EQ(engine::Time::Scale(), 1);
  EXPECT_EQ(answers, "");
  Pass(7);
  EXPECT_EQ(answers, "-");
  Script().show = "well";
  Pass(4);
  Watch();
  Pass(11);
  EXPECT_EQ(answers, "-+");
}

// At the second start it isn't loaded in time, and comes when the player is back; then only after a while.
TEST_F(AdsManagerTest, OwesTheOneOfTheLaunch) {
  const auto leave = [this](double seconds) {
    framework::EventCenter::PostEvent<OnNonAdMultiTaskOutEvent>();
    clock.Advance(seconds);
    framework::EventCenter::PostEvent<OnNonAdMultiTaskInEvent>();
    const bool isShown = AppOpenAdsManager::IsShowingAd();
    Pass(14);
    return isShown;
  };
  Begin({{"EnableFeature", "pk_key,value\nEnableAppOpenAds,1\n"}});
  PlayerPrefsProperties::SessionCount.Set(2);
  AppOpenAdsManager& atStart = AppOpenAdsManager::Instance();
  AdNetworkMediationInitializer::Instance().Init(engine::Callback<>::To<&AppOpenAdsManager::Init>(&atStart));
  atStart.CheckIfShowFirstAd();
  EXPECT_FALSE(AppOpenAdsManager::IsShowingAd());
  Pass(4);
  EXPECT_TRUE(leave(20));
  EXPECT_FALSE(leave(299));
  EXPECT_TRUE(leave(300));
  framework::EventCenter::PostEvent(OnBoughtIapEvent());
  EXPECT_FALSE(leave(300));
}

TEST_F(AdsManagerTest, InterruptsLessAndLess) {
  Begin();
  InterstitialPace pace;
  pace.Init();
  std::string intervals;
  for (int i = 0; i < 11; ++i) {
    intervals += std::to_string(pace.RemainTime()) + " ";
    pace.OnShown();
  }
  EXPECT_EQ(intervals, "120 120 120 150 150 150 180 180 180 180 240 ");
  pace.Reset(ResetIntIntervalType::ChangeMap);
  EXPECT_EQ(pace.RemainTime(), 180);
  pace.Reset(ResetIntIntervalType::RV);
  EXPECT_EQ(pace.RemainTime(), 300);
  clock.Advance(100);
  pace.Pause();
  clock.Advance(1000);
  pace.Resume();
  EXPECT_EQ(pace.RemainTime(), 200);
  EXPECT_FALSE(pace.IsDue());
}

TEST_F(AdsManagerTest, TurnsTheSandTimer) {
  Begin();
  auto& sand = SandTimerCalculator::Instance();
  std::string intervals;
  const auto note = [&] { intervals += std::to_string(sand.IntTimeInterval()) + " "; };
  note();
  for (int i = 0; i < 4; ++i) sand.OnInterstitialWatched(), note();
  sand.OnRewardedVideoWatched(), note();
  sand.OnInterstitialWatched(), note();
  EXPECT_FALSE(sand.CheckIfResetAfterMultiTask(299));
  EXPECT_TRUE(sand.CheckIfResetAfterMultiTask(300));
  note();
  EXPECT_EQ(intervals, "60 50 40 30 30 90 50 60 ");
}

}  // namespace
}  // namespace game
