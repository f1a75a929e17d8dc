/*
 * Checks what the community popup relies on without creating the popup itself: PackedPage must
 * give out the game's own pages and refuse other names, and ServerAvailabilityManager must post an
 * event only when the connection changes.
 */
#include "engine/base/Files.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/hud/ServerAvailabilityManager.h"
#include "game/services/OutsidePages.h"
#include "game/stage/StageEvents.h"
#include "game/texts/PackedPage.h"

namespace game {
namespace {

using CommunityPopupTest = framework::FrameworkTest;

TEST_F(CommunityPopupTest, APageIsOneOfTheGamesOwn) {
  Start();
  const std::string page = PackedPage::Unpack("community.html");
  EXPECT_EQ(page, engine::Files::Join(engine::Folders::Data(), "community.html"));
  EXPECT_NE(engine::Files::ReadText(page).find("<h1>Community</h1>"), std::string::npos);
  // Nothing, a bare ending, a missing page, paths that lead elsewhere and a trailing newline: each
  // must give an empty path.
  for (const char* name : {"", ".html", "none.html", "../pages/community.html", "/etc/passwd",
                           "../../settings/OutsidePages.settings", "community.html\n"}) {
    EXPECT_EQ(PackedPage::Unpack(name), "") << name;
  }
  const OutsidePages& pages = OutsidePages::Get();
  for (const std::string& name : {pages.privacyPolicy, pages.termsOfService}) {
    EXPECT_TRUE(PackedPage::Open(name)) << name;
  }
}

TEST_F(CommunityPopupTest, TellsOnlyWhenAServerComesOrGoes) {
  Start();
  auto& manager = engine::SceneObject::Create("Probe").Add<ServerAvailabilityManager>();
  std::string story;
  framework::EventCenter::RegisterEvent<OnServerConnectionChangedEvent>(
      {&manager, [&](auto& event) {
         story += event.IsConnected ? "here" : "away";
         story += event.IsDeadStart ? "! " : " ";
       }});
  const auto look = [&](bool isThere) {
    // A backend that answers, even with an empty text, counts as there; having none counts as
    // away.
    backend = isThere ? [](const engine::HttpQuery&) { return std::string(); }
                      : std::function<std::string(const engine::HttpQuery&)>();
    RunFrames(45);
  };
  manager.CheckServerAvailability("https://video.example/");
  // The call itself posts nothing; answers come only as frames run.
  EXPECT_EQ(story, "");
  for (const bool isThere : {true, true, false, false, true}) look(isThere);
  // Five looks, three words: the second "here" and the second "away" change nothing. No "!" means
  // that none was a dead start.
  EXPECT_EQ(std::exchange(story, {}), "here away here ");

  // What was asked before the popup closed is none of the next one's business.
  backend = {};
  // Lets the check run without a backend for a while before it is stopped. A late answer to it
  // would add a word to the single "here " expected below.
  RunFrames(21);
  manager.StopCheckingServerAvailability();
  story.clear();
  manager.CheckServerAvailability("https://video.example/");
  look(true);
  EXPECT_EQ(story, "here ");
}

}  // namespace
}  // namespace game
