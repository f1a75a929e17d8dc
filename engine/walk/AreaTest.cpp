/*
 * Checks which comings and goings an area reports, and in what order. A listener on the area's
 * object writes each event into one shared string; the tests move, switch or destroy things, run
 * physics steps and compare the string with the expected story. Since events are found in steps,
 * what happens between two of them leaves no trace unless it lasts.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"

namespace engine {
namespace {

// Shared by all listeners, so it has to be emptied between tests and between cases.
std::string story;

class Doorman : public Component {
 public:
  static auto Fields() { return NoFields<Doorman>(); }
  void OnAreaEntered(Body& visitor) override { story += visitor.Owner().Name + " in, "; }
  void OnAreaLeft(Body& visitor) override { story += visitor.Owner().Name + " out, "; }
};

class AreaTest : public testing::Test {
 protected:
  void TearDown() override {
    story.clear();
    Frame::End();
    // Checked after the scene has ended: an object still alive then is being held by something.
    EXPECT_EQ(Object::CountAlive(), 0);
  }

  static Area& AddArea(float radius = 2) {
    SceneObject& object = SceneObject::Create("area");
    // On the same object as the area, because events go to the components of that object.
    object.Add<Doorman>();
    return object.Add<Area>([=](Area& area) { area.Radius = radius; });
  }
  static Body& AddBody(const std::string& name, float x) {
    SceneObject& object = SceneObject::Create(name);
    object.SetPosition({x, 0, 0});
    return object.Add<Body>();
  }
};

constexpr float kFar = 10;

void PutAt(Component& component, float x) {
  component.Owner().SetPosition({x, 0, 0});
}
void Step() {
  Frame::Run(Time::kFixedStep);
}

TEST_F(AreaTest, TellsWhoComesAndGoes) {
  struct Case {
    const char* what;
    void (*happens)(Area& area, Body& body);
    // The whole story after the case and one more step; an empty one means that nothing may be
    // told.
    const char* told;
  };
  // The body waits at 10 and the area has a radius of 2. At 2.5 the body's middle is 0.5 outside,
  // but its own radius reaches in. When the area grows to a radius of 10, its rim runs through the
  // body's middle.
  const Case cases[] = {
      {"somebody stays", [](Area&, Body& body) { PutAt(body, 0), Step(), Step(); }, "a in, "},
      {"somebody leaves in one leap", [](Area&, Body& body) { PutAt(body, 0), Step(), PutAt(body, kFar); },
       "a in, a out, "},
      {"somebody leaps across", [](Area&, Body& body) { PutAt(body, 0), PutAt(body, -kFar); }, ""},
      {"a shoulder is enough", [](Area&, Body& body) { PutAt(body, 2.5f); }, "a in, "},
      {"the area comes", [](Area& area, Body&) { PutAt(area, kFar), Step(), PutAt(area, 0); },
       "a in, a out, "},
      {"the area grows", [](Area& area, Body&) { area.Radius = kFar, Step(), area.Radius = 1; },
       "a in, a out, "},
      {"the area is carried along",
       [](Area& area, Body&) {
         // The body stays at 10 and the area at 0 on its cart. Moving the cart brings the area
         // there, though nobody touches the area's own position.
         SceneObject& cart = SceneObject::Create("cart");
         area.Owner().SetParent(&cart), Step(), PutAt(area, 0), Step(), cart.SetPosition({kFar, 0, 0});
       },
       "a in, "},
      {"it is switched on around somebody",
       [](Area& area, Body& body) { area.SetEnabled(false), PutAt(body, 0), Step(), area.SetEnabled(true); },
       "a in, "},
      {"it is switched off around somebody",
       [](Area& area, Body& body) {
         PutAt(body, 0), Step(), area.SetEnabled(false), Step(), PutAt(body, kFar);
       },
       "a in, "},
      {"it is switched off and on around somebody",
       [](Area& area, Body& body) { PutAt(body, 0), Step(), area.SetEnabled(false), area.SetEnabled(true); },
       "a in, a in, "},
      {"its object is destroyed around somebody",
       [](Area& area, Body& body) { PutAt(body, 0), Step(), area.Owner().DestroyNow(); }, "a in, "},
      {"a body is switched off inside",
       [](Area&, Body& body) { PutAt(body, 0), Step(), body.SetEnabled(false); }, "a in, a out, "},
      {"a body goes back to its pool",
       [](Area&, Body& body) { PutAt(body, 0), Step(), body.Owner().SetActive(false); }, "a in, a out, "},
      {"a body comes out of its pool inside",
       [](Area&, Body& body) {
         body.Owner().SetActive(false), PutAt(body, 0), Step(), body.Owner().SetActive(true);
       },
       "a in, "},
      {"a body is destroyed inside",
       [](Area&, Body& body) { PutAt(body, 0), Step(), body.Owner().Destroy(); }, "a in, a out, "},
      {"somebody flies over it",
       [](Area&, Body& body) {
         body.Owner().SetPosition({0, 5, 0});
       },
       ""},
  };
  for (const Case& each : cases) {
    Area& area = AddArea();
    Body& body = AddBody("a", kFar);
    // Lets the area and the body be seen apart first, so that the case itself makes the
    // difference.
    Step();
    each.happens(area, body);
    Step();
    EXPECT_EQ(std::exchange(story, {}), each.told) << each.what;
    Frame::End();
  }
}

TEST_F(AreaTest, EventsComeInASteadyOrder) {
  AddArea();
  std::vector<Body*> bodies;
  for (const char* name : {"a", "b", "c", "d"}) bodies.push_back(&AddBody(name, kFar));
  // Moved in the order c, a, d, yet told as a, c, d: what counts is the order in which the bodies
  // were switched on.
  for (const int index : {2, 0, 3}) PutAt(*bodies[index], 1 - 0.5f * index);
  Step();
  EXPECT_EQ(std::exchange(story, {}), "a in, c in, d in, ");
  PutAt(*bodies[1], 0);
  PutAt(*bodies[3], kFar);
  PutAt(*bodies[0], kFar);
  Step();
  // Those who left come before those who entered, although b was moved first.
  EXPECT_EQ(std::exchange(story, {}), "a out, d out, b in, ");
}

// Shuts itself and sends everybody home as soon as somebody comes.
class Grump : public Component {
 public:
  static auto Fields() { return NoFields<Grump>(); }
  void OnAreaEntered(Body& visitor) override {
    visitor.Owner().DestroyNow();
    // After the visitor's end, not before: a running area still tells that a has left, while one
    // switched off would have forgotten it silently.
    Find<Area>()->SetEnabled(false);
    throw std::runtime_error("go away");
  }
};

TEST_F(AreaTest, WhoeverHearsOfAVisitorMayEndIt) {
  const LogCapture log;
  Area& area = AddArea();
  area.Owner().Add<Grump>();
  AddBody("a", 0);
  AddBody("b", 0);
  Step();
  Step();
  // Nothing about b, who was inside too: its event was already waiting when the area was switched
  // off, and is dropped.
  EXPECT_EQ(story, "a in, a out, ");
  EXPECT_TRUE(log.Contains("go away"));
}

TEST_F(AreaTest, ASceneThatIsLeftTellsNothing) {
  AddBody("a", 0);
  AddArea();
  Step();
  Frame::End();
  // Read before TearDown empties the story. The body goes with its scene, and that is not told as
  // leaving.
  EXPECT_EQ(story, "a in, ");
}

}  // namespace
}  // namespace engine
