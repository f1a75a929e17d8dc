// What stands in for advertisements, in the whole game.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Time.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AdsManager.h"
#include "game/ads/films/FilmScreen.h"
#include "game/popups/BasePopup.h"
#include "game/progression/IWayOut.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace app {
namespace {

using game::AdsManager;
using game::AdTimer;
namespace Saved = game::PlayerPrefsProperties;

class FilmsTest : public testing::Test {
 protected:
  FilmsTest() { std::filesystem::remove_all(folder_); }
  ~FilmsTest() override { std::filesystem::remove_all(folder_); }

  Options Play() const { return {.isHeadless = true, .seed = 1, .dataFolder = folder_}; }
  static int CountFilms() { return std::stoi(*engine::Facts::Get("films")); }
  static void Place(int goods) {
    for (int i = 0; i < goods; ++i) framework::EventCenter::PostEvent<game::OnPlaceObjectEvent>();
  }
  static void BeFarEnough() {
    game::SaveDataManager::Instance().AddPlayerProperties(game::AdConfigTable::IntUnlockPlot());
    AdsManager::Instance().Debug_SetCommercialBreakReady();
  }
  // Until one counts down.
  static void RunUntilBreak(Session& session) {
    session.Run(12);
    BeFarEnough();
    session.Run(0.1);
    Place(100);
    session.Run(1);
  }
  void Watch() {
    AdsManager::Instance().ShowRewardedVideoAd(
        "test", "", "",
        {&AdsManager::Instance(), [this](bool isEarned) { answers_ += isEarned ? "+" : "-"; }});
  }

  std::string answers_;

 private:
  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("films-test-" + std::to_string(getpid()));
};

TEST_F(FilmsTest, TheHundredthGoodBringsABreakThatIsAnnounced) {
  Session session(Play());
  session.Run(12);
  Place(100);
  EXPECT_FALSE(AdTimer::Instance()->IsShowingAds());  // nobody sees one in his first minutes
  BeFarEnough();
  session.Run(0.1);
  Place(1);
  std::string seconds;
  for (int i = 0; CountFilms() == 0; session.Run(0.5)) {
    ASSERT_LT(++i, 12);
    const std::string left = *engine::Facts::Get("break");
    if (left != "none" && !seconds.ends_with(left)) seconds += left;
  }
  EXPECT_EQ(seconds, "54321");
  const double now = engine::Time::Now();
  session.Run(8);
  EXPECT_EQ(engine::Time::Now(), now);
  session.Run(6);
  EXPECT_GT(engine::Time::Now(), now);
  EXPECT_FALSE(AdsManager::Instance().IsPlayingAd());
  EXPECT_EQ(AdTimer::Instance()->ItemCount(), 0);
  EXPECT_EQ(CountFilms(), 1);
}

TEST_F(FilmsTest, ABreakThatTheWayToTheTownBrokeOffComesSomeTimeAfterTheReturn) {
  Session session(Play());
  RunUntilBreak(session);
  EXPECT_TRUE(AdTimer::Instance()->IsShowingAds());
  framework::EventCenter::PostEvent<game::OnEnterOverWorldEvent>();
  game::SceneLoader::Instance().LoadScene(game::LoadSceneType::Overworld, true);
  session.Run(4);
  EXPECT_EQ(engine::Input::Tap("BackButton/Button"), "");
  session.Run(5);
  AdsManager::Instance().Debug_SetCommercialBreakReady();
  session.Run(5);
  EXPECT_FALSE(AdTimer::Instance()->IsShowingAds());  // he looks around first
  session.Run(10);
  EXPECT_TRUE(AdTimer::Instance()->IsShowingAds() || CountFilms() == 1);
}

TEST_F(FilmsTest, ABreakWaitsUntilTheFeastForAStoreIsOver) {
  Session session(Play());
  RunUntilBreak(session);
  game::Offers::LeaveInPeace();  // as after a box, which puts off others, but not the feast's words
  game::IWayOut::Current()->Celebrate(game::MapName::None);
  for (int i = 0; i < 60 && engine::Facts::Get("popup") != "NewStore"; ++i) {
    session.Run(0.5);
    Place(1);
    ASSERT_FALSE(AdTimer::Instance()->IsShowingAds());
  }
  ASSERT_EQ(engine::Facts::Get("popup"), "NewStore");
  game::BasePopup::CloseLastPopup();
  session.Run(10);
  EXPECT_FALSE(AdTimer::Instance()->IsShowingAds());
  session.Run(7);
  EXPECT_TRUE(AdTimer::Instance()->IsShowingAds());
}

TEST_F(FilmsTest, NobodyIsInterruptedWhoHasPaidOrPlaysOnAWeakDevice) {
  Session session(Play());
  session.Run(12);
  BeFarEnough();
  session.Run(0.1);
  Saved::HasNoAds.Set(true);
  Place(100);
  EXPECT_FALSE(AdTimer::Instance()->IsShowingAds());
  Saved::HasNoAds.Set(false);
  Saved::HasIap.Set(false);
  game::WeakDevice::Set(true);
  Place(1);
  EXPECT_FALSE(AdTimer::Instance()->IsShowingAds());
  game::WeakDevice::Set(false);
  Place(1);
  EXPECT_TRUE(AdTimer::Instance()->IsShowingAds());
}

TEST_F(FilmsTest, AVideoPaysWhenItWasWatchedWhateverComesBetween) {
  {
    Session session(Play());
    session.Run(12);
    Watch();
    session.Run(3);
    session.Leave(60);  // out of the game, and back into the film
    engine::SetReachability(engine::Reachability::None);
    session.Run(4);
    EXPECT_EQ(answers_, "");
    EXPECT_EQ(engine::Time::Scale(), 0);
    session.Run(7);
    EXPECT_EQ(answers_, "+");
    engine::SetReachability(engine::Reachability::LocalNetwork);
    session.Run(4);
    Watch();
    session.Run(3);
    engine::Input::Tap("FilmScreen/Close");
    session.Run(0.5);
    EXPECT_EQ(answers_, "+-");
    session.Run(4);
    Watch();
    session.Run(5);
  }  // killed in the middle of the third
  EXPECT_EQ(answers_, "+-");
  Session session(Play());
  session.Run(12);
  game::Wallet::Of(game::CurrencyType::RvTicket).Gain(1);
  Watch();
  EXPECT_EQ(answers_, "+-+");
  EXPECT_EQ(engine::Facts::Get("tickets"), "0");
  EXPECT_EQ(CountFilms(), 0);
}

TEST_F(FilmsTest, BannersTakeTurnsUntilTheGameIsFreeOfThem) {
  Session session(Play());
  session.Run(20);
  const auto first = engine::Facts::Get("banner");
  EXPECT_NE(first, "none");
  session.Run(62);
  EXPECT_NE(engine::Facts::Get("banner"), first);
  EXPECT_NE(engine::Facts::Get("banner"), "none");
  framework::EventCenter::PostEvent(game::NoAdsEvent());
  EXPECT_EQ(engine::Facts::Get("banner"), "none");
  session.Run(62);
  EXPECT_EQ(engine::Facts::Get("banner"), "none");
}

TEST_F(FilmsTest, TimeGoesOnWhenTheLastOfSeveralHasEnded) {
  Session session(Play());
  session.Run(12);
  Watch();
  session.Run(3);
  game::FilmScreen::Show({.format = platform::AdFormat::AppOpen, .earn = [] {}, .close = [] {}});
  for (int i = 0; answers_.empty(); session.Run(0.1)) ASSERT_LT(++i, 200);
  EXPECT_EQ(engine::Time::Scale(), 0);
  session.Run(16);
  EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST_F(FilmsTest, EachIsShownToItsEnd) {
  Session session(Play());
  session.Run(12);
  for (size_t i = 0; i < game::FilmScreen::Films().size(); ++i) {
    Watch();
    session.Run(16);
  }
  EXPECT_EQ(answers_, std::string(game::FilmScreen::Films().size(), '+'));
}

}  // namespace
}  // namespace app
