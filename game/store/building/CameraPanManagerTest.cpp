/*
 * Runs CameraPanManager frame by frame in a bare scene with its own view, button and fader, and
 * checks what the player sees, when he may walk and when callbacks come. Show asks for a pan whose
 * callback adds its name to `shown`, Watched tells what the view follows now, and the joystick's
 * lock tells whether he is held. RunFrames moves time on between the two kinds of checks.
 */
#include <functional>

#include "engine/picture/Camera.h"
#include "engine/ui/Input.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CanvasFader.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using engine::SceneObject;

class CameraPan : public ConfigTest {
 protected:
  CameraPan() {
    Start();
    SceneObject& interface = SceneObject::Create("Interface");
    // The group is added while the fader is being set up, so the fader has its canvasGroup from
    // the start.
    fader = &interface.Add<CanvasFader>(
        [&](CanvasFader& added) { added.canvasGroup = &interface.Add<engine::Group>(); });
    view = &SceneObject::Create("View").Add<engine::VirtualCamera>();
    // View and button start inactive: Watched reads a running view as a ride, and HoldsPlayer
    // reads an active button as a held player.
    view->Owner().SetActive(false);
    button = &SceneObject::Create("Button").Add<engine::Button>();
    button->Owner().SetActive(false);
    pans = &SceneObject::Create("Pans").Add<CameraPanManager>([&](CameraPanManager& added) {
      added.panCamera = view;
      added.speedUpButton = button;
    });
  }

  ~CameraPan() override { End(); }

  // The last argument passes over the camera pan toggle, so these tests need no entry in the
  // feature table.
  void Show(const std::string& name, float seconds = 1) {
    pans->SetUpCameraEvent(&SceneObject::Create(name), seconds, {pans, [this, name] { shown += name; }},
                           true);
  }
  std::string Watched() const { return view->IsRunning() ? view->Follow->Name : ""; }

  CanvasFader* fader;
  engine::VirtualCamera* view;
  engine::Button* button;
  CameraPanManager* pans;
  std::string shown;
};

TEST_F(CameraPan, ShowsOneThingAfterAnother) {
  Show("A");
  Show("B");
  Show("C");
  // The lock is there before the first frame has run.
  EXPECT_TRUE(GameJoystick::LockMovementCondition());
  std::string story;
  for (int i = 0; i < 120; ++i) {
    RunFrames();
    const std::string now = Watched();
    // Every text ends with "", so frames without a ride add nothing, and a name seen for many
    // frames in a row is added once.
    if (!story.ends_with(now)) story += now;
    EXPECT_EQ(GameJoystick::LockMovementCondition(), !now.empty()) << "he walks while the view comes back";
  }
  EXPECT_EQ(story, "ABC");
  EXPECT_EQ(shown, "ABC");
  EXPECT_FALSE(fader->IsHidingUi());
  EXPECT_FALSE(button->IsRunning());
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
}

TEST_F(CameraPan, GoesOnToTheNextWhenThePlayerHasSeenEnough) {
  Show("A", 60);
  Show("B");
  RunFrames(15);
  button->Click();
  // A would stay for 60 seconds, so its callback can only come from the click, and it comes within
  // it.
  EXPECT_EQ(shown, "A");
  RunFrames(5);
  EXPECT_EQ(Watched(), "B");
  button->Click();
  button->Click();  // nothing is left to end
  EXPECT_EQ(shown, "AB");
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
}

TEST_F(CameraPan, LetsThePlayerWalkOnAsSoonAsHeWants) {
  const struct {
    std::function<void()> steer, stop;
  } ways[] = {{[] {
                 engine::Input::Press({100, 100});
               },
               &engine::Input::Release},
              {[] {
                 engine::Input::HoldStick({1, 0});
               },
               [] { engine::Input::HoldStick({}); }}};
  // The second round also shows that a ride cut short leaves the manager ready for another.
  for (const auto& way : ways) {
    Show("A", 60);
    RunFrames(5);
    EXPECT_TRUE(GameJoystick::LockMovementCondition());
    way.steer();
    RunFrames(2);
    EXPECT_FALSE(GameJoystick::LockMovementCondition());
    EXPECT_EQ(Watched(), "");
    way.stop();
    RunFrames(12);
  }
  EXPECT_EQ(shown, "AA");
}

TEST_F(CameraPan, WaitsForAsLongAsSomebodySteers) {
  engine::Input::HoldStick({1, 0});
  Show("A");
  EXPECT_TRUE(pans->HasJustRidden()) << "the next one would follow at his heels";
  for (int i = 0; i < 200; ++i) {
    RunFrames();
    ASSERT_FALSE(GameJoystick::LockMovementCondition()) << i;
  }
  engine::Input::HoldStick({});
  // Two frames without the stick don't count as standing yet; ten more do.
  RunFrames(2);
  EXPECT_EQ(Watched(), "") << "he only takes another way";
  RunFrames(10);
  EXPECT_EQ(Watched(), "A");
}

TEST_F(CameraPan, KeepsNoOldNewsForWhoeverHasWalkedOn) {
  // ShowNews has no argument to pass over the toggle as Show does, so the table is set first.
  Apply({{"EnableFeature", "pk_key,value\nEnableCameraPan,2\n"}});
  // Steers for the given frames after the news, then stands for eight. After 5 frames the news is
  // still shown, after 25 it is dropped, but its callback comes either way.
  const auto tell = [this](int framesOnHisWay) {
    engine::Input::HoldStick({1, 0});
    pans->ShowNews(&SceneObject::Create("News"), 1, {pans, [this] { shown += "!"; }});
    RunFrames(framesOnHisWay);
    engine::Input::HoldStick({});
    RunFrames(8);
  };
  tell(5);
  EXPECT_EQ(Watched(), "News");
  pans->SpeedUp();
  tell(25);
  EXPECT_EQ(Watched(), "");
  EXPECT_EQ(shown, "!!") << "what comes after it comes all the same";
}

TEST_F(CameraPan, LeavesAllAsItWasWhenTheStoreIsLeft) {
  Show("A");
  Show("B");
  EXPECT_FALSE(fader->canvasGroup->BlocksTouches) << "nobody presses what he can't see";
  RunFrames(15);
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  // Long enough for B to have begun if it were still waiting.
  RunFrames(50);
  EXPECT_EQ(shown, "");
  EXPECT_FALSE(fader->IsHidingUi());
  EXPECT_TRUE(fader->canvasGroup->BlocksTouches);
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
}

TEST_F(CameraPan, LeavesTheStickToWhoSeesItAlready) {
  engine::SceneObject& eye = SceneObject::Create("Eye");
  eye.SetPosition({0, 0, -50});
  eye.Add<engine::Camera>();
  Show("A");
  EXPECT_EQ(shown, "A");
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
  // Turned by 60 degrees, the eye has lost sight of where A and B stand, so B needs a ride.
  eye.SetAngles({0, 60, 0});
  Show("B");
  EXPECT_TRUE(GameJoystick::LockMovementCondition());
}

TEST_F(CameraPan, CallsBackAtOnceForAPlayerWhoWantsNoArrows) {
  // This setting wins even though Show passes over the toggle.
  PlayerPrefsProperties::EnableTutorialArrow.Set(false);
  Show("A");
  EXPECT_EQ(shown, "A");
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
}

}  // namespace
}  // namespace game
