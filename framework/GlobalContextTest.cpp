/*
 * Plays the life of the root object and compares what happened, and in which order. Listeners and
 * boot steps append words to the one text in Story, so a single comparison covers both the events
 * and their sequence. Other tests cover a second root, the build settings, and the first launch,
 * which needs two runs.
 */
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "framework/FlightHelper.h"
#include "framework/FrameworkTest.h"
#include "framework/GlobalContext.h"
#include "framework/Singleton.h"

namespace framework {
namespace {

using GlobalContextTest = FrameworkTest;

// Collects the story of a run. OnReady would write "ready too late" if the flag were set before
// the event, and OnPause tells the first resume from later ones by IsAppLaunched(), which changes
// only after the event.
struct Story : Singleton<Story> {
  std::string text;
  void OnReady() { text += GlobalContext::IsGlobalContextReady() ? "ready too late, " : "ready, "; }
  void OnPause(OnApplicationPauseEvent& event) {
    text += event.isPaused ? "paused, " : GlobalContext::IsAppLaunched() ? "resumed, " : "launched, ";
  }
  void OnQuit() { text += "quit, "; }
};

// Uses the root without a check: the receiver object has to be there before services are made.
struct Service : Singleton<Service> {
  void Initialize() override {
    Story::Instance().text += "service on " + GlobalContext::Instance()->ReceiverAnchor().Path() + ", ";
  }
};

TEST_F(GlobalContextTest, ComesBeforeTheFirstSceneAndSaysWhenItIsReady) {
  Boot boot;
  // The first step throws, yet the second must still run, and the message must be in the log.
  // "code" also says that there is no root at this point, while "root" below says that there is
  // one before the first scene.
  boot.CodeLoaded = {[] { throw std::runtime_error("a step that fails"); },
                     [] { Story::Instance().text += GlobalContext::Instance() ? "late, " : "code, "; }};
  boot.BeforeFirstScene.push_back(
      [] { Story::Instance().text += GlobalContext::Instance() ? "root, " : ""; });
  boot.Services = {&Boot::Make<Service>};
  std::string& story = Story::Instance().text;
  EventCenter::RegisterEvent<OnGlobalContextReadyEvent, &Story::OnReady>(&Story::Instance());
  EventCenter::RegisterEvent<OnApplicationPauseEvent, &Story::OnPause>(&Story::Instance());
  EventCenter::RegisterEvent<OnApplicationQuitEvent, &Story::OnQuit>(&Story::Instance());

  boot.Run();
  EXPECT_EQ(story, "code, root, ");
  EXPECT_NE(TakeLog().find("a step that fails"), std::string::npos);
  // One frame at a time: the first makes the services, the second announces that they are ready.
  RunFrames();
  EXPECT_EQ(story, "code, root, service on Global Context/CorvexReceiver, ");
  RunFrames();
  // The 54 characters skipped are the text compared above, and the exchange empties the story for
  // the next part.
  EXPECT_EQ(std::exchange(story, {}).substr(54), "ready, ");
  EXPECT_TRUE(GlobalContext::IsGlobalContextReady());
  // Further frames must add nothing: the last comparison would show a second "ready".
  RunFrames(3);

  engine::World::NotifyPause(false);
  engine::World::NotifyPause(true);
  EXPECT_TRUE(GlobalContext::IsInBackground());
  engine::World::NotifyPause(false);
  engine::World::NotifyQuit();
  EXPECT_EQ(story, "launched, paused, resumed, quit, ");
}

TEST_F(GlobalContextTest, ThereIsOnlyOne) {
  Start();
  GlobalContext* root = GlobalContext::Instance();
  engine::SceneObject& object = engine::SceneObject::Create("Another");
  object.Add<GlobalContext>();
  // The component has removed itself, and just the bare object is left.
  EXPECT_TRUE(object.Components().empty());
  EXPECT_EQ(GlobalContext::Instance(), root);
  EXPECT_EQ(root->Owner().GetScene(), &engine::Scenes::Lasting());
  // Still 1, as the second root gave up before its download.
  EXPECT_EQ(GlobalContext::Flight().DownloadCount(), 1);
}

TEST_F(GlobalContextTest, TheBuildSettingsAreThereWithTheKeysOfTheDeployment) {
  const EnvironmentVariables& environment = GlobalContext::Environment();
  EXPECT_TRUE(environment.autoApplyDownloadedFlight);
  for (const auto system : {engine::Device::System::Android, engine::Device::System::iPhone}) {
    // CurrentPlatform() is asked after the switch, so both sets of keys are looked at.
    engine::Device::Current().system = system;
    const PlatformData& platform = environment.CurrentPlatform();
    for (const std::string& text : {platform.appName, platform.publicKey, platform.privateKey1,
                                    platform.privateKey2, platform.privateKey3, platform.storeUrl}) {
      EXPECT_NE(text, "");
    }
  }
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(GlobalContextTest, AWrongLineOfTheBuildSettingsCostsOnlyWhatItSays) {
  const std::filesystem::path content = engine::Content::Folder();
  engine::Content::SetFolder(engine::Folders::Data());
  // The first and last lines are good, the second has a misspelt name, and the third lacks its
  // colon. The good ones must count even after the bad ones, the misspelt field keeps its default,
  // and just the second line is named in the log.
  engine::Files::Write(engine::Files::Join(engine::Folders::Data(), "settings/EnvironmentVariables.settings"),
                       "bundleVersion: 7\nlocalizationCsvFil: a.csv\nadsFlightTable Ads\nenableFeatureFlightTable: A\n");
  const EnvironmentVariables variables = EnvironmentVariables::Load();
  // Put back at once, so that what follows reads the usual content again.
  engine::Content::SetFolder(content);
  EXPECT_EQ(variables.bundleVersion, "7");
  EXPECT_EQ(variables.localizationCsvFile, "texts/localization.csv");
  EXPECT_EQ(variables.enableFeatureFlightTable, "A");
  EXPECT_NE(variables.android.publicKey, "");  // from the deployment
  EXPECT_EQ(
      TakeLog(),
      "settings/EnvironmentVariables.settings:2: EnvironmentVariables has no field \"localizationCsvFil\"\n");
}

TEST_F(GlobalContextTest, TheFirstLaunchLastsForOneRun) {
  EXPECT_TRUE(GlobalContext::IsFirstLaunch());
  EXPECT_TRUE(GlobalContext::IsFirstLaunch());
  // The key is written out before the run ends, for the next run to find.
  engine::Preferences::Flush();
  End();
  EXPECT_FALSE(GlobalContext::IsFirstLaunch());
}

}  // namespace
}  // namespace framework
