// From the start of the program to a store that can be played, and what may go wrong on the way.

#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/net/DirectTransport.h"
#include "engine/scene/Content.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Input.h"
#include "framework/FlightHelper.h"
#include "framework/LocalBackend.h"
#include "framework/ServerTimeHelper.h"
#include "game/gacha/GachaProperties.h"
#include "game/popups/BasePopup.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/SessionProperties.h"
#include "game/stage/Offers.h"
#include "game/texts/LocalizationHelperBase.h"

namespace app {
namespace {

namespace fs = std::filesystem;
using engine::Content;
using engine::Facts;

class Start : public testing::Test {
 protected:
  ~Start() override { Content::SetFolder(content_); }

  Options Play() const { return {.isHeadless = true, .seed = 1, .dataFolder = folder_ / "data"}; }
  // The same content in files of its own, which may be broken.
  void UseCopyOfContent() {
    fs::copy(content_, folder_ / "content", fs::copy_options::recursive);
    Content::SetFolder(folder_ / "content");
  }
  static bool IsInStore() {
    return Facts::Get("loading") == "no" && Facts::Get("scene") == "Map1_FarmersMarket";
  }
  static double RunUntilStore(Session& session) {
    while (!IsInStore() && engine::Time::Now() < 10) session.RunFrame();
    return engine::Time::Now();
  }

  // Until `Answer`, the backend says nothing to such questions.
  void HoldBack(const std::string& path) {
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(
        [this, path, backend = framework::LocalBackend::Get().Handler()](const engine::HttpQuery& query,
                                                                         const engine::HttpAnswer& answer) {
          query.path == path ? waiting_.push_back(answer) : backend(query, answer);
        }));
  }
  void Answer(const std::string& body) {
    for (const engine::HttpAnswer& answer : std::exchange(waiting_, {})) answer.Send({.body = body});
  }

  engine::LogCapture log;

 private:
  std::vector<engine::HttpAnswer> waiting_;
  const fs::path content_ = Content::Folder();
  const engine::ScratchFolders folders_;
  const fs::path folder_ = folders_.Path();
};

TEST_F(Start, LeadsToAStoreAndThroughAllChecks) {
  Session session(Play());
  EXPECT_LT(RunUntilStore(session), 2);
  EXPECT_TRUE(game::Offers::IsShowing(game::OfferMoment::Arrival));
  session.Run(0.5);
  EXPECT_FALSE(game::Offers::IsShowing(game::OfferMoment::Arrival));
  EXPECT_EQ(log.Faults(), "");
}

TEST_F(Start, IsNoFaultWhenThePlayerLeavesBeforeItsFirstFrame) {
  { const Session session(Play()); }
  Session(Play()).Leave(5);
  EXPECT_EQ(log.Faults(), "");
}

TEST_F(Start, BeginsAnewOnceForAConfigurationThatArrivesMeanwhile) {
  Session session(Play());
  while (Facts::Get("scene") != "Map1_FarmersMarket") session.RunFrame();
  int interfaces = 0;
  engine::Scenes::OnLoaded() += engine::Callback<engine::Scene&, engine::SceneMode>(
      &engine::Scenes::Lasting(), [&](auto& scene, auto) { interfaces += scene.Name == "UICanvas"; });
  framework::EventCenter::PostEvent<framework::OnFlightUpdateEvent>();
  framework::EventCenter::PostEvent<framework::OnFlightUpdateEvent>();
  session.Run(6);
  EXPECT_EQ(interfaces, 1);
  EXPECT_TRUE(IsInStore());
}

TEST_F(Start, OffersANewVersionUntilThePlayerPutsItOff) {
  const std::string facts = R"({"com.brimvel.pebbleford": {"latestBuild": "99.0", "showUpdate": 1}})";
  engine::Files::Write(Play().dataFolder + "/backend/updates.json", facts);
  Session session(Play());
  RunUntilStore(session);
  session.Run(2);
  EXPECT_EQ(Facts::Get("popup"), "AppUpdate");
  engine::Input::PressBack();
  session.Run(2);
  game::Offers::Begin(game::OfferMoment::Arrival);  // in the next store
  session.Run(2);
  EXPECT_EQ(Facts::Get("popup"), "none");
}

TEST_F(Start, OffersANewVersionThatTheBackendTellsOfLate) {
  Session session(Play());
  HoldBack("/flight/getData");
  RunUntilStore(session);
  session.Run(3);
  EXPECT_EQ(Facts::Get("popup"), "none");
  Answer(
      "dataType=applications;;;dataValue=key=com.brimvel.pebbleford;latestBuild=99.0;isOptional=0;"
      "showUpdate=1;lowestSupportedSystemVersion=0;optionalReminderInterval=0");
  session.Run(1);
  EXPECT_EQ(Facts::Get("popup"), "AppUpdate");
}

TEST_F(Start, LetsANewcomerWaitForNewsOfHisTownButNotForLong) {
  Session session(Play());
  HoldBack("/flight2/getData");
  session.Run(3);
  EXPECT_FALSE(IsInStore());
  EXPECT_LT(RunUntilStore(session), 5);
}

TEST_F(Start, GreetsWhoComesBackOverASlowNetwork) {
  {
    Session session(Play());
    session.Run(3);
    game::PlayerPrefsProperties::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
  }
  Session session(Play());
  HoldBack("/time/getServerSideTimestamp");
  RunUntilStore(session);
  session.Run(3);
  EXPECT_EQ(Facts::Get("popup"), "none");
  Answer(engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds()));
  session.Run(1);
  EXPECT_EQ(Facts::Get("popup"), "ComebackReward");
}

TEST_F(Start, GetsTheTimeOnceThereIsANetwork) {
  const auto knowsTime = [] { return framework::ServerTimeHelper::Instance().IsServerTimeSynced(); };
  {
    Session session(Play());
    session.SetOnline(false);
    session.Run(90);
    EXPECT_FALSE(knowsTime());
    session.SetOnline(true);
    session.Run(1);
    EXPECT_TRUE(knowsTime());
  }
  Session session(Play());
  HoldBack("/time/getServerSideTimestamp");
  session.Run(60);  // by then it has given up
  HoldBack("");
  session.Run(20);
  EXPECT_FALSE(knowsTime());
  session.Leave(10);
  session.Run(1);
  EXPECT_TRUE(knowsTime());
}

TEST_F(Start, CountsAnewOnEveryDay) {
  namespace Saved = game::PlayerPrefsProperties;
  const auto play = [this](int daysAgo) {
    Session session(Play());
    RunUntilStore(session);
    const int count = Saved::TodayVideoBoxRvSkipCount();
    Saved::TodayVideoBoxRvSkipCount.Set(3);
    Saved::LastLoginDate.Set(Saved::LastLoginDate() - engine::TimeSpan::FromDays(daysAgo));
    session.RunFrame();
    return count;
  };
  play(0);
  EXPECT_EQ(play(1), 3);
  EXPECT_EQ(play(-400), 0);
  EXPECT_EQ(play(0), 0);  // the date was set right again
}

TEST_F(Start, BringsTheGiftOfTheDayThoughTheClockWasAYearAhead) {
  for (const int day : {0, 366, 1}) {
    Options options = Play();
    options.date = engine::DateTime::UnixEpoch() + engine::TimeSpan::FromDays(20'000 + day);
    Session session(options);
    session.Run(10);
    EXPECT_EQ(*Facts::Get("popup") == "ComebackReward", day > 0) << day;
    game::PlayerPrefsProperties::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
    if (day > 0) game::BasePopup::LastOpened()->Call("OnClickClaimButton");
    session.Run(1);
  }
}

TEST_F(Start, ForgetsNothingWhenItIsEndedInTheBackground) {
  namespace Saved = game::PlayerPrefsProperties;
  std::string money;
  Options later = Play();
  later.dataFolder += "-later";
  {
    Session session(Play());
    RunUntilStore(session);
    session.Run(2);
    EXPECT_EQ(Saved::SessionCount(), 1);
    engine::Input::SetPaused(true);
    engine::Input::SetPaused(false);
    EXPECT_EQ(Saved::SessionCount(), 2);
    session.Run(1);
    game::LocalizationHelperBase::SetCurrentLanguage(game::BvLanguage::German);
    money = *Facts::Get("money");
    engine::Input::SetPaused(true);
    fs::copy(Play().dataFolder, later.dataFolder, fs::copy_options::recursive);
  }
  Session session(later);
  EXPECT_NE(Saved::OfflineTimer(), engine::DateTime::Max());
  RunUntilStore(session);
  EXPECT_EQ(Facts::Get("money"), money);
  EXPECT_EQ(Saved::SessionCount(), 3);
  EXPECT_EQ(game::LocalizationHelperBase::GetCurrentBvLanguage(), game::BvLanguage::German);
  EXPECT_FALSE(framework::GlobalContext::IsFirstLaunch());
}

// He stands beside the start money, and has some of it at once.
TEST_F(Start, PaysEachBillOfTheStartMoneyOnce) {
  const auto play = [this] {
    Session session(Play());
    RunUntilStore(session);
    session.Run(2);
    return *Facts::Get("money");
  };
  const std::string money = play();
  EXPECT_NE(money, "0");
  EXPECT_EQ(play(), money);
}

TEST_F(Start, LetsThePlayerTryAgainWhenTheStoreCannotBeLoaded) {
  UseCopyOfContent();
  const fs::path scene = Content::Folder() / "scenes/Map1_FarmersMarket.scene";
  fs::rename(scene, scene.string() + ".lost");
  Session session(Play());
  session.Run(4);
  EXPECT_FALSE(IsInStore());

  fs::rename(scene.string() + ".lost", scene);
  EXPECT_EQ(engine::Input::Tap("Accept"), "");
  session.Run(3);
  EXPECT_TRUE(IsInStore());
}

}  // namespace
}  // namespace app
