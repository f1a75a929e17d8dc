/*
 * Checks the life of objects and components, scene loads, templates, tasks and places by running
 * frames. Components write what happens to them into the shared story, and the fixture's Tell
 * hands that text over and empties it, so an expected string covers what came since the last call.
 * Frame::Run stands for the loop and takes the seconds that pass. The fixture clears the story
 * before a test and looks for objects left over after it.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Action.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

std::string story;

// Tells every moment of its life.
class Witness : public Component {
 public:
  static auto Fields() {
    return engine::Fields<&Witness::Next, &Witness::Steps, &Witness::Size, &Witness::Then>();
  }
  // Say can be reached by name, through World::SendMessage or an action; Sing, which the tests try
  // too, can't.
  static HandlerList Handlers() { return engine::Handlers<&Witness::Say>(); }

  Ref<Witness> Next;
  std::vector<Ref<SceneObject>> Steps;
  int Size = 1;
  std::vector<Action> Then;

  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnStart() override { Tell("start"); }
  void OnUpdate() override { Tell("update"); }
  void OnDisabled() override { Tell("disabled"); }
  void OnDestroyed() override { Tell("destroyed"); }
  void Say(const std::string& text) { Tell(text); }

 private:
  void Tell(const std::string& moment) { story += Owner().Name + " " + moment + ", "; }
};
const Registered<Witness> registeredWitness;

class SceneTest : public testing::Test {
 protected:
  void SetUp() override { story.clear(); }
  void TearDown() override {
    const LogCapture quiet;
    // What is left of the test goes at the end of this frame. Afterwards no Object may be alive,
    // so a test that leaves one behind fails here.
    Frame::End();
    EXPECT_EQ(Object::CountAlive(), 0);
  }
  static std::string Tell() { return std::exchange(story, {}); }

  const ScratchFolders folders;
};

TEST_F(SceneTest, MomentsComeInTheirOrder) {
  SceneObject& parent = SceneObject::Create("a");
  parent.SetActive(false);
  parent.Add<Witness>();
  SceneObject::Create("b", &parent).Add<Witness>();
  EXPECT_EQ(Tell(), "");
  parent.SetActive(true);
  EXPECT_EQ(Tell(), "a created, a enabled, b created, b enabled, ");
  Frame::Run(0.1);
  EXPECT_EQ(Tell(), "a start, b start, a update, b update, ");

  const Ref<SceneObject> seen = &parent;
  parent.Destroy();
  EXPECT_TRUE(seen);
  Frame::Run(0.1);
  // Destroy lets the frame run its course: both still update, then both are disabled before the
  // first is destroyed.
  EXPECT_EQ(Tell(), "a update, b update, a disabled, b disabled, a destroyed, b destroyed, ");
  EXPECT_FALSE(seen);
}

class KeenWitness : public Witness {};

TEST_F(SceneTest, AVisitComesToAllOfAKindAsTheyBeganToRun) {
  Component& first = SceneObject::Create("a").Add<KeenWitness>();
  SceneObject::Create("b").Add<Witness>();
  SceneObject::Create("c").Add<KeenWitness>();
  // Off and on again counts as a new beginning, which puts a behind c. A visit to Witness takes in
  // the kind derived from it and gives bca, one to KeenWitness gives ca.
  first.SetEnabled(false);
  first.SetEnabled(true);
  std::string seen;
  const auto note = [&](const Component& component) { seen += component.Owner().Name; };
  World::Visit<Witness>(note);
  World::Visit<KeenWitness>(note);
  EXPECT_EQ(seen, "bcaca");
}

// There is one already.
class Superfluous : public Component {
 public:
  void OnCreated() override { SceneObject::DestroyNow(*this); }
};

TEST_F(SceneTest, AComponentMayDestroyItselfAsItIsCreated) {
  SceneObject& object = SceneObject::Create("a");
  // Off until both are there, so that they are created in one walk over the components. The first
  // drops out of the list during that walk, and the Witness behind it must still get its turn.
  object.SetActive(false);
  object.Add<Superfluous>();
  object.Add<Witness>();
  object.SetActive(true);
  EXPECT_EQ(Tell(), "a created, a enabled, ");
}

TEST_F(SceneTest, ASceneLoadDestroysTheOldSceneFirst) {
  Content::SetFolder(folders.Path());
  std::filesystem::create_directories(Content::Folder() / "scenes");
  std::ofstream(Content::Folder() / "scenes/New.scene") << "object c\n  Witness\nobject d\n  Witness\n";
  SceneObject::Create("a").Add<Witness>();
  SceneObject& lasting = SceneObject::Create("b");
  lasting.Add<Witness>();
  lasting.SurviveSceneLoads();
  Frame::Run(0.1);
  Tell();

  Object listener;
  Scenes::OnLoaded() += Callback<Scene&, SceneMode>(
      &listener, [](Scene& scene, SceneMode) { story += scene.Name + " loaded, "; });
  const auto load = Scenes::Load("New");
  const auto missing = Scenes::Load("Nowhere", SceneMode::Additive);
  const LogCapture log;
  Frame::Run(0.1);
  // The load waits for the frame: the old objects update once more, a goes, and only then do c and
  // d come, with the listener told last.
  EXPECT_EQ(Tell(),
            "a update, b update, a disabled, a destroyed, c created, c enabled, d created, d enabled, New "
            "loaded, ");
  EXPECT_TRUE(load->Succeeded());
  EXPECT_TRUE(missing->IsDone());
  EXPECT_EQ(missing->Failure(), "scenes/Nowhere.scene:1: there is no such file in the content folder");
  Frame::Run(0.1);
  EXPECT_EQ(Tell(), "c start, d start, b update, c update, d update, ");
}

TEST_F(SceneTest, ATemplateIsCopiedWithItsReferences) {
  const auto blueprint = Blueprint::Parse(R"(
object door at 1 2 turn 90
  Witness Next=panel/lock Size=3
    Steps: panel; self
  object panel off
    object lock
      Witness
)",
                                          "test");
  SceneObject& door = blueprint->Copy();
  // panel is off, so the Witness on lock below it is copied but not awake yet, and the story has
  // door alone.
  EXPECT_EQ(Tell(), "door created, door enabled, ");
  const Witness& witness = *door.Find<Witness>();
  EXPECT_EQ(witness.Size, 3);
  EXPECT_EQ(witness.Next->Owner().Path(), "door/panel/lock");
  EXPECT_EQ(witness.Steps[0]->Name, "panel");
  EXPECT_EQ(witness.Steps[1], Ref(&door));
  // Being off doesn't matter for places: panel has no turn of its own and faces along x through
  // the door's 90 degrees.
  EXPECT_NEAR(door.FindChild("panel")->Forward().x, 1, 1e-5);
  EXPECT_TRUE(World::SendMessage("door", "Say", "hello"));
  EXPECT_FALSE(World::SendMessage("door", "Sing", ""));
  EXPECT_EQ(Tell(), "door hello, ");
}

// Each line of a kind that the template has is about that one; else it is one more.
TEST_F(SceneTest, WhatATemplateHasIsChangedAndTheRestAdded) {
  Content::SetFolder(folders.Path());
  std::filesystem::create_directories(Content::Folder() / "templates");
  std::ofstream(Content::Folder() / "templates/plain.template") << "object Plain\n";
  std::ofstream(Content::Folder() / "templates/seen.template") << "object Seen\n  Witness Size=2\n";
  const auto sizes = [](const std::string& base) {
    const auto blueprint =
        Blueprint::Parse("object copy from " + base + "\n  Witness Size=5\n  Witness Size=6\n", "test");
    std::vector<int> found;
    for (const Witness* witness : blueprint->Copy().FindAll<Witness>()) found.push_back(witness->Size);
    return found;
  };
  EXPECT_EQ(sizes("plain"), (std::vector{5, 6}));
  // The template has one Witness, of size 2, and both lines are about it, so the last size, 6,
  // stays. With plain, each line adds one.
  EXPECT_EQ(sizes("seen"), (std::vector{6}));
}

TEST_F(SceneTest, AWrongNameIsAnErrorThatSaysWhere) {
  // A text and the message it must give. The messages begin with the file name handed to Parse and
  // the line, counted from 1.
  const std::pair<const char*, const char*> cases[] = {
      {"object a\n  Wittness", "t:2: there is no component \"Wittness\""},
      {"object a\n  Witness Sise=3", "t:2: Witness has no field \"Sise\""},
      {"object a\n  Witness\n    Size: big", "t:3: Size: \"big\" is no int"},
      {"object a\n  Witness Next=b", "t:2: there is no object \"b\""},
      {"object a from b", "t:1: there is no template \"b\""},
      {"object a above 3",
       "t:1: \"above\" says nothing about an object: use from, at, turn, size, tag, off, lasting"},
      {"object a\n  Witness Next=\"b", "t:2: a quotation mark is missing"},
      {"object a\n  Witness\n    Then:\n      - On=a Do=Sing", "t:4: nothing on \"a\" can do \"Sing\""},
      {"object a\n  Witness\n    Then:\n      - Do=Say",
       "t:4: an action says on which object: On=NAME, or On=self"},
  };
  for (const auto& [text, sentence] : cases) {
    try {
      Blueprint::Parse(text, "t");
      ADD_FAILURE() << text;
    } catch (const ContentError& error) {
      EXPECT_STREQ(error.what(), sentence);
    }
  }
  // Here b exists, but beside a and not below it: Parse accepts that, and Copy is where it fails.
  const auto unfit = Blueprint::Parse("object a\n  Witness Next=b\nobject b", "t");
  EXPECT_THROW(unfit->Copy(), ContentError);
}

TEST_F(SceneTest, ALastingTemplateOutlivesItsScene) {
  const Ref<SceneObject> alert = &Blueprint::Parse("object alert lasting", "t")->Copy();
  Scenes::Unload(Scenes::Active());
  Frame::Run(0.1);
  EXPECT_TRUE(alert);
}

TEST_F(SceneTest, AFailingListenerKeepsNobodyFromTheNews) {
  Content::SetFolder(folders.Path());
  std::filesystem::create_directories(Content::Folder() / "scenes");
  std::ofstream(Content::Folder() / "scenes/New.scene") << "object c\n";
  Object listener;
  using Loaded = Callback<Scene&, SceneMode>;
  Scenes::OnLoaded() += Loaded(&listener, [](Scene&, SceneMode) { throw std::runtime_error("broken"); });
  Scenes::OnLoaded() += Loaded(&listener, [](Scene& scene, SceneMode) { story += scene.Name; });
  Scenes::Load("New");
  const LogCapture log;
  Frame::Run(0.1);
  EXPECT_EQ(Tell(), "New");
  EXPECT_EQ(log.Text(), "runtime_error: broken\n");
}

class Sleeper : public Component {
 public:
  TaskHandle Task;
  // The name is taken by value: the task goes on after the call has returned, when a reference
  // could point to a string that is gone.
  FrameTask Count(std::string name, int steps) {
    for (int i = 0; i < steps; ++i) {
      story += name + std::to_string(i) + " ";
      co_await NextFrame();
    }
  }
  FrameTask Outer() {
    co_await Count("inner", 2);
    story += "after ";
    co_await Seconds(1);
    story += "second ";
    // A task that stops itself runs on to its next wait, so "stopped" is still told and "never"
    // isn't.
    if (Task) StopTask(Task);
    story += "stopped ";
    co_await NextFrame();
    story += "never ";
  }
  FrameTask Await(Ref<Sleeper> other) {
    co_await other->Count("other", 9);
    story += "goes on ";
  }
  FrameTask Fail() {
    co_await NextFrame();
    // Thrown after the first wait, so it comes up inside a frame and not in StartTask.
    throw std::runtime_error("broken");
  }
};

TEST_F(SceneTest, FrameTasksRunToTheirFirstWaitAtOnce) {
  Sleeper& sleeper = SceneObject::Create("a").Add<Sleeper>();
  sleeper.StartTask(sleeper.Task, sleeper.Outer());
  EXPECT_EQ(Tell(), "inner0 ");
  Frame::Run(0.25);
  EXPECT_EQ(Tell(), "inner1 ");
  Frame::Run(0.25);
  EXPECT_EQ(Tell(), "after ");
  // The wait of one second began in the last frame. Three frames make 0.75, the fourth makes 1,
  // and quarters add up without rounding.
  for (int i = 0; i < 3; ++i) Frame::Run(0.25);
  EXPECT_EQ(Tell(), "");
  Frame::Run(0.25);
  EXPECT_EQ(Tell(), "second stopped ");
  Frame::Run(0.25);
  EXPECT_EQ(Tell(), "");
  EXPECT_FALSE(sleeper.Task.WasSet());
}

TEST_F(SceneTest, WhoeverWaitsForTheTaskOfAnObjectThatGoesGoesOn) {
  Sleeper& sleeper = SceneObject::Create("a").Add<Sleeper>();
  SceneObject& other = SceneObject::Create("b");
  sleeper.StartTask(sleeper.Await(&other.Add<Sleeper>()));
  EXPECT_EQ(Tell(), "other0 ");
  other.Destroy();  // which takes until the frame's end
  for (int i = 0; i < 2; ++i) Frame::Run(0.1);
  // other1 still comes, in the frame at whose end b goes. Of the nine steps no more follow, yet
  // the waiting task isn't left hanging.
  EXPECT_EQ(Tell(), "other1 goes on ");
}

TEST_F(SceneTest, FrameTasksEndWithTheirObjectNotWithTheirComponent) {
  SceneObject& object = SceneObject::Create("a");
  Sleeper& sleeper = object.Add<Sleeper>();
  const TaskHandle task = sleeper.StartTask(sleeper.Count("t", 100));
  sleeper.SetEnabled(false);
  Frame::Run(0.1);
  EXPECT_EQ(Tell(), "t0 t1 ");
  object.SetActive(false);
  EXPECT_FALSE(task);
  object.SetActive(true);
  const LogCapture log;
  const TaskHandle failing = sleeper.StartTask(sleeper.Fail());
  const TaskHandle other = sleeper.StartTask(sleeper.Count("u", 9));
  Frame::Run(0.1);
  EXPECT_EQ(Tell(), "u0 u1 ");
  EXPECT_FALSE(failing);
  EXPECT_TRUE(other);
  EXPECT_EQ(log.Text(LogLevel::Exception), "runtime_error: broken\n");
}

TEST_F(SceneTest, PlacesFollowTheTree) {
  SceneObject& parent = SceneObject::Create("a");
  SceneObject& child = SceneObject::Create("b", &parent);
  child.SetLocalPosition({0, 0, 2});
  parent.SetAngles({0, 90, 0});
  parent.SetPosition({1, 0, 0});
  // The child is 2 ahead along z, the parent's turn of 90 makes that x, and the parent stands at
  // 1: 1 + 2 = 3.
  EXPECT_NEAR(glm::distance(child.Position(), glm::vec3(3, 0, 0)), 0, 1e-5);
  child.SetParent(nullptr);
  EXPECT_NEAR(glm::distance(child.Position(), glm::vec3(3, 0, 0)), 0, 1e-5);
  EXPECT_NEAR(child.Angles().y, 90, 1e-3);
  parent.SetLocalScale({0, 2, 0});  // about to pop up
  child.SetParent(&parent);
  // The parent has length along y alone, so 4 / 2 = 2 is kept there, and x and z become 0. The
  // size was fitted likewise: y is 1 / 2, x and z stay 1.
  child.SetPosition({5, 4, 5});
  parent.SetLocalScale(glm::vec3(1));
  EXPECT_NEAR(glm::distance(child.LocalScale(), glm::vec3(1, 0.5f, 1)), 0, 1e-5);
  EXPECT_NEAR(glm::distance(child.LocalPosition(), glm::vec3(0, 2, 0)), 0, 1e-5);
  parent.SetLocalScale(glm::vec3(0));  // and gone again
  // Below a size of 0 the child measures 0 in the world, so its own size stays.
  child.SetParent(nullptr);
  EXPECT_NEAR(glm::distance(child.LocalScale(), glm::vec3(1, 0.5f, 1)), 0, 1e-5);
  child.SetLocalAngles({0, 0, 7230});
  EXPECT_EQ(child.LocalAngles().z, 7230);
  // From angles to a quaternion and back, with turns beyond 180 that must not come back as
  // negative ones.
  for (const glm::vec3 angles : {glm::vec3(40, 244.5, 0), glm::vec3(10, 20, 30), glm::vec3(330, 100, 300)}) {
    EXPECT_NEAR(glm::distance(AnglesOf(RotationFromAngles(angles)), angles), 0, 1e-2);
  }
}

}  // namespace
}  // namespace engine
