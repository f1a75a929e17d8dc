/*
 * Plays motions written in the tests on an object with a few parts, and checks the heights,
 * angles, fields and handler calls that come of it. Time passes in frames of 0.1 seconds, so the
 * expected values follow from counting frames. Other tests compare the sentences of reading
 * errors, load motions by name, and try the arc and the spring by themselves.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Steps.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/IPosable.h"

namespace engine {
namespace {

// Keeps the poses it is given and the texts that clips send it, so that tests can look at both.
class Puppet : public Component, public IPosable {
 public:
  static auto Fields() { return engine::Fields<&Puppet::Alpha, &Puppet::Heard>(); }
  static HandlerList Handlers() { return engine::Handlers<&Puppet::Hear, &Puppet::Leave>(); }

  float Alpha = 1;
  std::string Heard;
  std::map<std::string, PartPose, std::less<>> Parts{{"leg", {}}, {"arm", {}}};

  // A part's number is its place in the sorted map: arm is 0 and leg is 1. "tail", which the clip
  // carry moves, isn't there and gives -1.
  int FindPart(std::string_view name) const override {
    const auto found = Parts.find(name);
    return found == Parts.end() ? -1 : static_cast<int>(std::distance(Parts.begin(), found));
  }
  void PosePart(int part, const PartPose& pose) override { std::next(Parts.begin(), part)->second = pose; }
  float Height(std::string_view part) const { return Parts.find(part)->second.position.y; }

  void Hear(const std::string& text) { Heard += text; }
  // Lets a clip switch off the very object that its player is on.
  void Leave() { Owner().SetActive(false); }
};
// Makes the component and its handlers known by name, which the reader needs for "field
// Puppet.Alpha" and "call Hear".
const Registered<Puppet> registeredPuppet;

// Each part's height tells which clip moves it.
constexpr const char* kWalker = R"(
parameter Pace int
parameter Holding bool
parameter Hop trigger

clip stand 1 loop
  part leg MoveY 0:1
  part arm MoveY 0:1
clip walk 1 stride
  part leg MoveY 0:2
  part arm MoveY 0:2
clip greet 1
  at 0 call Hear start,
  at 0.5 call Hear half,
  at end call Hear end,
clip carry 1 loop
  part arm MoveY 0:5
  part tail MoveY 0:5
clip hop 0.5
  part leg MoveY 0:9

layer Legs
  state Stand stand
  state Walk walk
  to Stand when Pace=0
  to Walk in 0.4 when Pace>0
layer Hands
  state Free
    to Carry when Holding
  state Carry carry
    to Free in 0.4 when not Holding
layer Jumps
  state Ground
  state Hop hop
    then Ground
  to Hop when Hop
)";

class MotionTest : public testing::Test {
 protected:
  void TearDown() override {
    const LogCapture quiet;
    // The run has to end before the count, as its objects live until then.
    Frame::End();
    EXPECT_EQ(Object::CountAlive(), 0);
  }
  template <class Player>
  Player& Make(std::string_view text) {
    return Make<Player>(Motion::Parse(text, "test"));
  }
  template <class Player>
  Player& Make(std::shared_ptr<const Motion> motion) {
    SceneObject& object = SceneObject::Create("walker");
    puppet = &object.Add<Puppet>();
    return object.Add<Player>([&](Player& player) { player.Motion = motion; });
  }
  static void Run(double seconds) {
    // Rounded, so that Run(2.3) is 23 frames even if the product isn't quite whole.
    for (int i = 0; i < std::lround(seconds * 10); ++i) Frame::Run(0.1);
  }
  Puppet* puppet = nullptr;
};

TEST_F(MotionTest, LayersMoveIndependently) {
  Animator& animator = Make<Animator>(kWalker);
  animator.SetInt("Pace", 3);
  animator.SetBool("Holding", true);
  // The motion has no such parameter: setting it does no harm, and asking for it below gives
  // false.
  animator.SetBool("Whistling", true);
  Run(1);
  EXPECT_EQ(animator.CurrentState(), "Walk");
  EXPECT_EQ(animator.CurrentState(1), "Carry");
  EXPECT_EQ(puppet->Height("leg"), 2);
  // Both walk and carry move the arm; the later layer wins with 5 over 2, while the leg is left to
  // walk.
  EXPECT_EQ(puppet->Height("arm"), 5);
  EXPECT_FALSE(animator.GetBool("Whistling"));

  animator.SetBool("Holding", false);
  Run(0.1);
  float height = puppet->Height("arm");
  EXPECT_EQ(height, 5);
  // The frame before only began the fade, with the arm still at 5. Four more make up its 0.4
  // seconds and end at the 2 of walk, since Free has no clip of its own.
  for (int i = 0; i < 4; ++i) {
    Run(0.1);
    EXPECT_LT(puppet->Height("arm"), height);
    height = puppet->Height("arm");
  }
  EXPECT_EQ(height, 2);
}

TEST_F(MotionTest, ATriggerIsUsedUpAndTheEndLeadsOn) {
  Animator& animator = Make<Animator>(kWalker);
  animator.SetTrigger("Hop");
  Run(0.3);
  EXPECT_EQ(animator.CurrentState(2), "Hop");
  // Taking the transition has used the trigger up, or Hop would begin again after Ground.
  EXPECT_FALSE(animator.GetBool("Hop"));
  EXPECT_EQ(puppet->Height("leg"), 9);
  // Together 0.8 seconds, longer than the 0.5 of the clip, so "then" has led back to Ground and
  // the leg is at the 1 of stand.
  Run(0.5);
  EXPECT_EQ(animator.CurrentState(2), "Ground");
  EXPECT_EQ(puppet->Height("leg"), 1);
}

TEST_F(MotionTest, ClipsCallHandlersOnceAtTheirTimes) {
  ClipPlayer& player = Make<ClipPlayer>(kWalker);
  EXPECT_FALSE(player.Play("fly"));
  EXPECT_TRUE(player.Play("greet"));
  EXPECT_EQ(player.LengthOf("greet"), 1);
  // A cue at 0 is due in the very first frame.
  Run(0.1);
  EXPECT_EQ(puppet->Heard, "start,");
  Run(0.6);
  EXPECT_EQ(puppet->Heard, "start,half,");
  Run(2);
  EXPECT_EQ(std::exchange(puppet->Heard, ""), "start,half,end,");
  EXPECT_FALSE(player.IsPlaying());
  // Two frames of 0.1 seconds at this speed are the whole second of the clip, and no cue may be
  // lost in such long steps.
  player.Speed = 5;
  player.Play("greet");
  Run(0.2);
  EXPECT_EQ(puppet->Heard, "start,half,end,");
}

// Limbs wait for eyes; what moves in the world and what clips call don't.
TEST_F(MotionTest, WithNobodyWatchingWhatCountsStillHappens) {
  Animator& animator = Make<Animator>(R"(
parameter Riding bool
clip stand 1 loop
  part leg MoveY 0:1
clip ride 1 loop
  object self MoveY 0:3
  at 0.5 call Hear beat,
layer Body
  state Stand stand
    to Ride when Riding
  state Ride ride
    to Stand in 0.3 when not Riding
)");
  Frame::SetWatched(false);
  Run(2.3);
  animator.SetBool("Riding", true);
  // Ride moves the object itself, so it is posed although nobody watches.
  Run(0.2);
  EXPECT_EQ(animator.Owner().Position().y, 3);
  // Ride has now run for a little over 2 seconds and has passed 0.5 in two laps.
  Run(2);
  EXPECT_EQ(puppet->Heard, "beat,beat,");
  animator.SetBool("Riding", false);
  // Longer than the fade of 0.3 seconds. Stand doesn't move the object, which therefore has to be
  // put back to 0.
  Run(0.5);
  EXPECT_EQ(animator.Owner().Position().y, 0);
  Frame::Glimpse();
  EXPECT_EQ(puppet->Height("leg"), 1);
}

// As if somebody had watched all the time.
TEST_F(MotionTest, WhatOnlyEyesNeedIsThereForAGlimpse) {
  ClipPlayer& player = Make<ClipPlayer>(R"(
clip fly 4 loop
  object bee MoveY 0:0 4:8
  part leg MoveY 0:0 4:4
)");
  const SceneObject& bee = SceneObject::Create("bee", &player.Owner());
  Frame::SetWatched(false);
  player.Play("fly");
  Run(5);
  EXPECT_EQ(bee.Position().y, 0);
  // 5 seconds are 1 second into the second lap of 4. The bee climbs evenly by 2 a second and the
  // leg by 1, which gives the heights below.
  Frame::Glimpse();
  EXPECT_NEAR(bee.Position().y, 2, 1e-3);
  EXPECT_NEAR(puppet->Height("leg"), 1, 1e-3);
  Frame::SetWatched(true);
  Run(1);
  EXPECT_NEAR(bee.Position().y, 4, 1e-3);
}

TEST_F(MotionTest, AnObjectThatComesBackBeginsAnew) {
  Animator& animator = Make<Animator>(R"(
parameter IsOpen bool
clip open 0.5
  object lid TurnX 0:0 0.5:-90
  field Puppet.Alpha 0:1 0.5:0.25
  at end hide lamp
  at end call Leave
layer Lid
  state Closed
    to Open when IsOpen
  state Open open
)");
  SceneObject& lid = SceneObject::Create("lid", &animator.Owner());
  SceneObject& lamp = SceneObject::Create("lamp", &animator.Owner());
  animator.SetBool("IsOpen", true);
  Run(0.1);
  lid.SetLocalAngles({10, 20, 0});  // stays where it is put until the clip moves it
  Run(0.4);
  // The clip turns the lid about x alone, so y keeps the 20 it was given.
  EXPECT_LT(lid.LocalAngles().x, -40);
  EXPECT_EQ(lid.LocalAngles().y, 20);
  EXPECT_LT(puppet->Alpha, 0.5f);
  Run(0.2);
  // Both cues stand at the end: the lamp is hidden first, then Leave switches off the whole
  // object.
  EXPECT_FALSE(lamp.IsActiveSelf());
  EXPECT_FALSE(animator.Owner().IsActive());
  // Switched off with its object, the player lets go of what it moved: the lid is back at the 10
  // it was given, and Alpha at 1.
  EXPECT_EQ(lid.LocalAngles().x, 10);
  EXPECT_EQ(puppet->Alpha, 1);
  animator.Owner().SetActive(true);
  // The parameter is back at its start as well, so the lid doesn't open again at once.
  EXPECT_FALSE(animator.GetBool("IsOpen"));
  EXPECT_EQ(animator.CurrentState(), "Closed");
}

TEST_F(MotionTest, StridesKeepStepAndLoopsHaveNoSeam) {
  Animator& animator = Make<Animator>(R"(
clip walk 1 stride
  part leg MoveY 0:0 0.25:1 0.75:-1 1:0
  part arm MoveY 0:0 1:360
clip run 0.5 stride
  part leg MoveY 0:0 0.125:1 0.375:-1 0.5:0
layer Legs
  state Walk walk
  state Run run
)");
  Run(0.3);
  const float height = puppet->Height("leg");
  EXPECT_GT(height, 0.9f);
  // 0.3 of a full turn of 360.
  EXPECT_NEAR(puppet->Height("arm"), 108, 1e-3);  // steady all the way round
  animator.Play("Run");
  // A frame without length shows where run sets in: 0.3 of the way through walk is 0.15 of its 0.5
  // seconds. Its curve is that of walk in half the time, so the height stays.
  Frame::Run(0);
  EXPECT_NEAR(puppet->Height("leg"), height, 1e-4);
  const Curve& leg = animator.Motion->clips[0]->tracks[0].curve;
  // Both end keys get the slope 2 / 0.5 = 4 from their neighbours over the seam, so the curve is
  // the same on either side but for the sign.
  EXPECT_NEAR(leg.At(0.01f), -leg.At(0.99f), 1e-4);
}

TEST_F(MotionTest, AWrongNameIsAnErrorThatSaysWhere) {
  const std::pair<const char*, const char*> cases[] = {
      {"clip a 1\n  part leg Bend 0:1",
       "t:2: \"Bend\" can't be moved: use MoveX, MoveY, MoveZ, TurnX ... SizeZ, or Size"},
      {"clip a 1\n  part leg MoveX 0:1 2:1", "t:2: this goes on after the end of the clip"},
      {"clip a 1\n  field Pupet.Alpha 0:1", "t:2: there is no component \"Pupet\""},
      {"clip a 1\n  field Puppet.Alfa 0:1", "t:2: Puppet has no field \"Alfa\""},
      {"clip a 1\n  field Puppet.Heard 0:1",
       "t:2: \"Puppet.Heard\" is no number, nor a part of a vector or colour"},
      {"clip a 1\n  at end call Sing", "t:2: no component has a handler \"Sing\""},
      {"clip a from nowhere/b", "t:1: there is no motion \"nowhere\": write FILE/CLIP"},
      {"layer L\n  state A b", "t:2: there is no clip \"b\""},
      {"layer L\n  state A\n    to B when C", "t:3: there is no state \"B\" in the layer L"},
      {"layer L\n  state A\n    to A when C", "t:3: there is no parameter \"C\""},
      {"layer L\n  state A\n    to A in 1", "t:3: say when: \"when CONDITION\""},
  };
  for (const auto& [text, sentence] : cases) {
    try {
      Motion::Parse(text, "t");
      // Reached only if nothing was thrown; the text tells which case it was.
      ADD_FAILURE() << text;
    } catch (const ContentError& error) {
      EXPECT_STREQ(error.what(), sentence);
    }
  }
  const LogCapture log;
  // Whether an object exists can't be known while reading. It is logged once the player runs, with
  // the line kept in the target.
  Make<Animator>("clip a 1\n  object hat MoveX 0:1\nlayer L\n  state A a");
  Run(0.1);
  EXPECT_EQ(log.Text(LogLevel::Error), "test:2: there is no object \"hat\" below walker\n");
}

// Those that name components of the interface are read where it is known.
TEST_F(MotionTest, WhoeverMovesInTheWorldHasAMotion) {
  for (const char* name : {"person", "dog", "cat", "car", "door", "lid", "pop", "button"}) {
    EXPECT_NO_THROW(Motion::Get(name)) << name;
  }
}

TEST(Steps, SettleAndArriveWhereTheyAreTold) {
  const Arc arc{.to = {4, 1, 0}, .height = 3};
  // Halfway to (4, 1, 0) is (2, 0.5, 0), and the height of 3 on top makes 3.5.
  EXPECT_NEAR(glm::distance(arc.At(0.5f), glm::vec3(2, 3.5f, 0)), 0, 1e-5);
  EXPECT_EQ(arc.At(2), arc.to);

  Spring<float> coarse{.target = 1};
  Spring<float> fine{.target = 1};
  float highest = 0;
  for (int i = 0; i < 120; ++i) {
    fine.Step(1.0f / 60);
    highest = std::max(highest, fine.value);
    // One step for four of the fine spring. At i = 7 both have gone 8/60 of a second and must
    // agree, whatever the length of their steps.
    if (i % 4 == 3) coarse.Step(4.0f / 60);
    if (i == 7) {
      EXPECT_NEAR(coarse.value, fine.value, 1e-4);
    }
  }
  // It swings past its target by more than a twentieth and still comes to rest within the 2
  // seconds.
  EXPECT_GT(highest, 1.05f);
  EXPECT_TRUE(fine.IsSettled());
}

}  // namespace
}  // namespace engine
