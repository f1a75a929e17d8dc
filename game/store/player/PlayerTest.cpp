#include "engine/motion/Animator.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Clearing.h"
#include "engine/ui/Input.h"
#include "engine/walk/Ground.h"
#include "engine/walk/Mover.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Pet.h"
#include "game/store/stations/ItemBox.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using engine::Input;
using engine::SceneObject;
using framework::EventCenter;

constexpr glm::vec2 kThumb{500, 600};

// When he sets off and when he stops, as others are told.
struct Moves : engine::Object {
  Moves() { EventCenter::RegisterEvent<OnPlayerUpdateMoveStateEvent, &Moves::OnMove>(this); }
  void OnMove(OnPlayerUpdateMoveStateEvent& event) { told += event.IsMoving ? "go " : "stop "; }
  std::string told;
};

// The player as he is authored, on a lawn, with a stick.
class PlayerTest : public ConfigTest {
 protected:
  void Open(const std::map<std::string, std::string>& tables = {}) {
    Apply(tables);
    SceneObject& lawn = SceneObject::Create("Lawn");
    lawn.Add<engine::Ground>([](engine::Ground& ground) { ground.Width = ground.Depth = 80; });
    Make(
        "object Managers\n  ResourceItemManager\n  ResourceObjectPool\n  ValueManager\n  CustomizeManager\n");
    Make(
        "object Canvas\n  Canvas\n  object Joystick from ui/joystick\n"
        "    GameJoystick joyStickBorderRt=Ring joyStickCircleRt=Ring/Knob\n");
    Make("object Player from people/player\n");
    RunFrames(4);
    moves_.emplace();
  }
  static SceneObject& Make(const std::string& text) { return engine::Blueprint::Parse(text, "test")->Copy(); }
  static MainPlayerController& Player() { return *MainPlayerController::Instance(); }
  static const SceneObject& Ring() { return *SceneObject::FindByName("Canvas")->FindChild("Joystick/Ring"); }
  static void Pass(double seconds) {
    for (int i = 0; i < std::lround(seconds * 60); ++i) engine::Frame::Run(1.0 / 60);
  }
  static float Pace() { return glm::length(Player().Find<engine::Mover>()->Velocity()); }

  std::optional<Moves> moves_;
};

// They let his face through on the way, and nothing of them pales where he stops.
TEST_F(PlayerTest, ReadsTheSignsWhereHeStands) {
  Open();
  const auto* face = Player().Owner().FindChild("Face")->Find<engine::Clearing>();
  Input::HoldStick({1, 0});
  Pass(1);
  EXPECT_LT(face->Leaves, 0.5f);
  Input::HoldStick({});
  Pass(1);
  EXPECT_GT(face->Leaves, 0.95f);
}

TEST_F(PlayerTest, GoesAsFarAsTheThumbSays) {
  Open({{"GameConfig", "pk_key,value\nJoystickMovementRadius,200\n"}});
  struct Case {
    glm::vec2 way;
    float strength;
  };
  Input::Press(kThumb);
  EXPECT_EQ(moves_->told, "");
  for (const auto& [way, strength] : {Case{{60, 0}, 0.48f}, Case{{0, -140}, 1}, Case{{0, 20}, 0.16f},
                                      // Beyond the rim the knob is held where the art ends.
                                      Case{{0, 290}, 0.768f}}) {
    Input::MoveTo(kThumb + way);
    EXPECT_FLOAT_EQ(Player().InputStrength(), strength) << way.x << " " << way.y;
  }
  Pass(1);
  EXPECT_NEAR(Pace(), 12.5f * 0.768f, 0.1f);
  Input::Release();
  EXPECT_EQ(moves_->told, "go stop ");
  EXPECT_FALSE(Ring().IsActive());
  Pass(0.5);
  EXPECT_EQ(Pace(), 0);
}

TEST_F(PlayerTest, KeepsHisPaceBeyondTheRimOfTheGamesOwnStick) {
  Open();
  Input::Press(kThumb);
  for (const float way : {90.0f, 100.0f, 400.0f}) {
    Input::MoveTo(kThumb + glm::vec2(way, 0));
    EXPECT_EQ(Player().InputStrength(), 1) << way;
  }
  Input::MoveTo(kThumb + glm::vec2(200, 0));  // the ring has come along, so that is the other side of it
  EXPECT_LT(GameJoystick::Value().x, -0.5f);
}

TEST_F(PlayerTest, StandsAsLongAsSomebodyHoldsTheStick) {
  Open();
  Input::Press(kThumb);
  Input::MoveTo(kThumb + glm::vec2(80, 0));
  GameJoystick::OnShowPopUpLockMovement(true);
  GameJoystick::OnTutorialLockMovement(true);
  EXPECT_EQ(moves_->told, "go stop ");
  GameJoystick::OnShowPopUpLockMovement(false);
  Input::MoveTo(kThumb + glm::vec2(70, 0));
  EXPECT_FALSE(Ring().IsActive());
  GameJoystick::OnTutorialLockMovement(false);
  Input::MoveTo(kThumb + glm::vec2(60, 0));  // the finger is still down: the ring comes to it
  EXPECT_TRUE(Ring().IsActive());
  Input::MoveTo(kThumb + glm::vec2(10, 0));
  EXPECT_LT(GameJoystick::Value().x, -0.5f);
  Input::Release();

  moves_->told.clear();
  Input::HoldStick({0, 1});
  Pass(0.1);
  GameJoystick::OnStartCameraLockMovement(true);
  Pass(0.1);
  EXPECT_EQ(moves_->told, "go stop ");
  GameJoystick::OnStartCameraLockMovement(false);  // the key was never let go
  Pass(0.1);
  EXPECT_EQ(moves_->told, "go stop go ");
  Input::HoldStick({0, 0});
  Pass(0.1);
  EXPECT_EQ(moves_->told, "go stop go stop ");
}

TEST_F(PlayerTest, TakesNothingOnTheWayThatHisArrowShowsUntilHeStops) {
  Open();
  const auto addBox = [](const std::string& place, int itemId) -> SceneObject& {
    SceneObject& box = Make("object Box at " + place + "\n  Area Width=4 Depth=4\n  ItemBox ProduceItemId=" +
                            std::to_string(itemId) + "\n");
    box.Find<ItemBox>()->Init();
    return box;
  };
  addBox("0 0 8", 12);
  SceneObject& eggs = addBox("0 0 30", 14);
  EventCenter::RegisterEvent<OnGoodsOfferedEvent>(
      {&Player(), [&](OnGoodsOfferedEvent& offer) { offer.Taker = &eggs; }});  // a car would take all
  const auto walkTo = [](float z) {
    while (std::abs(Player().Owner().Position().z - z) > 0.5f) {
      Input::HoldStick(Player().StickTowards({0, 0, z}));
      Pass(0.02);
    }
  };
  Player().HintAt(eggs);
  walkTo(9);
  EXPECT_EQ(Player().GetInHandItemNum(), 0);
  Input::HoldStick({});
  Pass(1);
  EXPECT_GT(Player().GetInHandItemNumByType(12), 0);
}

TEST_F(PlayerTest, HasTheStickAgainAfterALookAtTheMapOfTheTown) {
  Open({{"EnableFeature", "pk_key,value\nEnableSimplifiedTownMap,2\n"}});
  Input::Press(kThumb);
  Input::MoveTo(kThumb + glm::vec2(80, 0));
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  Input::Release();
  EventCenter::PostEvent<OnLeaveOverWorldEvent>();  // back to the same store
  EXPECT_FALSE(Ring().IsActive());
  EXPECT_TRUE(GameJoystick::Instance()->Owner().IsActive());
}

TEST_F(PlayerTest, SmokesAgainAfterEveryRest) {
  Open();
  auto& smoke = *Player().smoke;
  for (int i = 0; i < 2; ++i) {
    Input::HoldStick({1, 0});
    Pass(0.5);
    EXPECT_GT(smoke.InTheAir().size(), 2);
    Input::HoldStick({0, 0});
    Pass(0.2);
    EXPECT_TRUE(smoke.Owner().IsActive());
    Pass(0.2);
    EXPECT_FALSE(smoke.Owner().IsActive());
  }
}

// The board may arrive when nobody wants it any more.
TEST_F(PlayerTest, RidesTheBoardOnlyWhileTheBoostLasts) {
  Open();
  const auto isRiding = [] { return Player().PlayerModel()->FindChild("Figure/Hoverboard") != nullptr; };
  Player().EnableHoverboardAnimation(true, false);
  Player().EnableHoverboardAnimation(false, false);
  Pass(0.2);
  EXPECT_FALSE(isRiding());
  Player().EnableHoverboardAnimation(true, false);
  Pass(0.2);
  EXPECT_TRUE(isRiding());
  Player().EnableHoverboardAnimation(false, false);
  Pass(0.2);
  EXPECT_FALSE(isRiding());
}

TEST_F(PlayerTest, WalksByHimselfUntilTheStickIsTouched) {
  Open();
  SceneObject& entrance = SceneObject::Create("Entrance");
  entrance.SetPosition({0, 0, 20});
  entrance.Add<LiveEventAccessManager>([&](auto& access) { access.accessTransform = &entrance; });
  const auto place = [] { return Player().Owner().Position().z; };

  Player().AutoPathToLiveEvent();
  Pass(0.5);
  EXPECT_GT(place(), 2);
  Input::Press(kThumb);
  Input::Release();                               // no movement
  GameJoystick::OnStartCameraLockMovement(true);  // nor does the game end his walk
  GameJoystick::OnStartCameraLockMovement(false);
  EXPECT_TRUE(Player().IsAutoPathing());
  EXPECT_FALSE(Ring().IsActive());
  Input::HoldStick({0, 1});
  Pass(0.1);
  EXPECT_FALSE(Player().IsAutoPathing());
  EXPECT_EQ(moves_->told, "go stop ");
  Input::HoldStick({0, 0});
  Pass(0.3);

  Player().AutoPathToLiveEvent();
  Pass(4);
  EXPECT_FALSE(Player().IsAutoPathing());
  EXPECT_NEAR(place(), 19, 1);
  EXPECT_EQ(moves_->told, "go stop go stop ");
  Input::HoldStick({0, 1});
  Pass(1);
  EXPECT_GT(Pace(), 10);

  Player().AutoPathToLiveEvent();  // by another finger
  Input::HoldStick({0, 0});
  Pass(4);
  EXPECT_FALSE(Player().IsAutoPathing());
  EXPECT_NEAR(place(), 20, 1.5f);
  EXPECT_EQ(Pace(), 0);
}

TEST_F(PlayerTest, IsShownAPlaceOnlyUntilHeIsServedThereOrHasBoughtIt) {
  Open();
  const auto isShown = [](SceneObject& place) {
    Player().HintAt(place);
    Pass(0.2);
    return Player().guideArrow->IsActive();
  };
  SceneObject& pad = Make("object Pad at 20 0\n");
  EXPECT_TRUE(isShown(pad));
  pad.SetActive(false);
  Pass(0.2);
  EXPECT_FALSE(Player().guideArrow->IsActive());
  EXPECT_TRUE(isShown(Make("object Bay at 20 0\n  Area Width=8 Depth=8\n")));
  Player().Owner().SetPosition({15.7f, 0, 0});  // what lies there comes to whoever touches its field
  Pass(1);
  EXPECT_FALSE(Player().guideArrow->IsActive());

  SceneObject& till = Make("object Till at 20 0 20\n  Area Width=8 Depth=8\n  CashRegister\n");
  till.Find<CashRegister>()->customerNum = 1;
  EXPECT_TRUE(isShown(till));
  Player().Owner().SetPosition({17, 0, 20});  // in its field, and he may stay anywhere there
  Pass(1);
  EXPECT_FALSE(Player().guideArrow->IsActive());
  EXPECT_EQ(Player().PlaceShownByArrow(), &till) << "he has to do there";
}

// ---- his pet

TEST_F(PlayerTest, IsFollowedByHisPet) {
  Open();
  Make("object Pet from pets/tabby-cat\n");  // stays within two units
  Pet& pet = *Pet::Instance();
  engine::Animator& animator = *pet.animationController->_animator;
  const auto distance = [&] { return glm::distance(pet.Owner().Position(), Player().Owner().Position()); };
  Pass(0.2);
  EXPECT_NEAR(distance(), 2, 1e-3);

  const auto place = [&](float away) {
    Player().Owner().SetPosition(pet.Owner().Position() - glm::vec3(0, 0, away));
    Pass(0.1);
    return animator.GetInt("MoveState");
  };
  EXPECT_EQ(place(3.4f), 0);  // as far as his body reaches into the circle
  EXPECT_EQ(place(3.8f), 1);
  EXPECT_EQ(place(6), 2);
  Pass(2);
  EXPECT_EQ(animator.GetInt("MoveState"), 0);
  EXPECT_LT(distance(), 2.7f);

  // Beside somebody who goes on it goes on too, and doesn't get under his feet.
  Input::HoldStick({1, 0});
  Pass(2);
  for (int i = 0; i < 60; ++i) {
    Pass(1.0 / 60);
    ASSERT_EQ(animator.GetInt("MoveState"), 2);
    ASSERT_GT(distance(), 1);
    ASSERT_LT(distance(), 3);
  }
  Input::HoldStick({0, 0});
  Pass(1);
  EXPECT_EQ(animator.GetInt("MoveState"), 0);

  // Its steps end when it is gone.
  bool isHeard = false;
  EventCenter::RegisterEvent<OnPetUpdateMoveStateEvent>(
      {&Player(), [&](OnPetUpdateMoveStateEvent& event) { isHeard = event.IsMoving; }});
  place(6);
  EXPECT_TRUE(isHeard);
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  EXPECT_FALSE(isHeard);
}

TEST(CharacterAnimation, RunsFasterThanItsMotionOnlyBeyondTheEasyPace) {
  CharacterAnimationController& walker =
      SceneObject::Create("Walker").Add<CharacterAnimationController>([](auto& controller) {
        engine::Animator& animator = controller.Owner().template Add<engine::Animator>(
            [](engine::Animator& added) { added.Motion = engine::Motion::Get("person"); });
        controller._animator = &animator;
        controller.isAI = true;
      });
  struct Case {
    float speed;
    int state;
    float playback;
  };
  for (const auto& [speed, state, playback] : {Case{2, 1, 1}, Case{4, 2, 1}, Case{7, 3, 1}, Case{25, 3, 2}}) {
    walker.DynamicMoving(true, speed);
    EXPECT_EQ(walker._animator->GetInt("MoveState"), state) << speed;
    EXPECT_EQ(walker._animator->Speed, playback) << speed;
  }
  walker.DynamicMoving(false, 25);
  EXPECT_EQ(walker._animator->GetInt("MoveState"), 0);
  EXPECT_EQ(walker._animator->Speed, 1);
  engine::Frame::End();
}

}  // namespace
}  // namespace game
