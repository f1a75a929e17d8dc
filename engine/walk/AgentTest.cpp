/*
 * Walks agents over small grounds in simulated frames and checks when, where and how they come to
 * rest. A fixture builds grounds, blocks and agents as scene objects; the tests give destinations,
 * run frames until nobody walks any more and measure positions on the way. What a test adds shares
 * one scene, which is ended after it. Crowds are driven by a helper that sends an agent off again
 * once it has stopped, and that records arrivals, delays and nearness to walls.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/walk/Agent.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/Ground.h"
#include "engine/walk/Mover.h"
#include "engine/walk/WalkMesh.h"
#include "engine/walk/Wall.h"

namespace engine {
namespace {

constexpr double kFrame = 1.0 / 60;

// An agent still waiting for its path has no velocity yet but counts as walking; otherwise the
// loops below would end before the first step.
bool IsWalking(const Agent& agent) {
  return agent.IsPathPending() || agent.Velocity() != glm::vec3(0);
}

class AgentTest : public testing::Test {
 protected:
  // Ends the scene, so that the next test starts without the objects of this one.
  void TearDown() override { Frame::End(); }

  static void AddGround(float width, float depth, const glm::vec3& position = {}) {
    SceneObject& object = SceneObject::Create("ground");
    object.SetPosition(position);
    object.Add<Ground>([=](Ground& ground) { ground.Width = width, ground.Depth = depth; });
  }
  template <class Block>
  static Block& Add(const glm::vec3& position, float width, float depth, float turn = 0) {
    SceneObject& object = SceneObject::Create("block");
    object.SetPosition(position);
    object.SetAngles({0, turn, 0});
    return object.Add<Block>([=](Block& block) { block.Width = width, block.Depth = depth; });
  }
  static Agent& AddAgent(const glm::vec3& position, int priority = 50) {
    SceneObject& object = SceneObject::Create("agent");
    object.SetPosition(position);
    return object.Add<Agent>([=](Agent& agent) { agent.AvoidancePriority = priority; });
  }
  // Returns how long it took.
  static float Walk(Agent& agent, const glm::vec3& destination, float mostSeconds = 20) {
    agent.SetDestination(destination);
    float seconds = 0;
    for (; IsWalking(agent) && seconds < mostSeconds; seconds += kFrame) Frame::Run(kFrame);
    return seconds;
  }
};

float FlatDistance(const glm::vec3& a, const glm::vec3& b) {
  return glm::distance(OnGround(a), OnGround(b));
}

TEST_F(AgentTest, ArrivesAtRestAndNotBefore) {
  AddGround(40, 40);
  struct Case {
    float speed, acceleration, stoppingDistance, framesASecond;
  };
  // The low frame rates are the hard cases: at speed 12.5 and 7 frames a second, one frame covers
  // about 1.8, more than the stopping distance of 1, so a careless step would overshoot.
  for (const Case& each : {Case{7, 40, 0, 60}, Case{12.5f, 100, 1, 60}, Case{8, 20, 0.5f, 60},
                           Case{4, 8, 0.1f, 30}, Case{12.5f, 100, 1, 7}, Case{7, 40, 0, 10}}) {
    Agent& agent = AddAgent({-10, 0, -3});
    agent.Speed = each.speed;
    agent.Acceleration = each.acceleration;
    agent.StoppingDistance = each.stoppingDistance;
    const glm::vec3 goal(8, 0, 5);
    agent.SetDestination(goal);
    EXPECT_TRUE(agent.IsPathPending());
    EXPECT_EQ(agent.RemainingDistance(), INFINITY);
    float seconds = 0;
    float travelled = 0;
    glm::vec3 last = agent.Owner().Position();
    while (IsWalking(agent) && seconds < 20) {
      // framesASecond is a float, which keeps this from being an integer division that gives 0.
      Frame::Run(1 / each.framesASecond);
      seconds += 1 / each.framesASecond;
      travelled += glm::distance(agent.Owner().Position(), last);
      last = agent.Owner().Position();
    }
    const float length = glm::distance(glm::vec3(-10, 0, -3), goal);
    // With a stopping distance of 0 an error of 0.02 is still allowed.
    EXPECT_LE(FlatDistance(last, goal), std::max(each.stoppingDistance, 0.02f)) << each.speed;
    EXPECT_EQ(agent.RemainingDistance(), 0);
    // Sooner than this would mean that it jumped or went too fast. The way is about 19.7 long, so
    // speed 7 needs more than 2.81 seconds.
    EXPECT_GT(seconds, (length - each.stoppingDistance) / each.speed);
    // Allows for speeding up and slowing down: for speed 7 and acceleration 40 that is 2.81 + 0.35
    // + 0.3, about 3.46 seconds.
    EXPECT_LT(seconds, length / each.speed + 2 * each.speed / each.acceleration + 0.3f) << each.speed;
    // Overshooting and coming back, or weaving, would add to the length walked even if the end
    // were right.
    EXPECT_LT(travelled, length + 0.1f);
    // The next case starts at the same spot and must not find this agent standing about.
    agent.Owner().DestroyNow();
  }
}

// No frame has the time for a whole town.
TEST_F(AgentTest, WaitsForItsWayWhileALargeGroundIsStillBeingMade) {
  AddGround(160, 160);
  Agent& agent = AddAgent({-70, 0, -70});
  agent.SetDestination({70, 0, 70});
  int frames = 0;
  for (; agent.IsPathPending(); ++frames) {
    // An assertion rather than an expectation, because it has to leave the loop if the path never
    // comes.
    ASSERT_LT(frames, 100);
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));
    Frame::Run(kFrame);
  }
  // Fewer frames would mean that the mesh was made in one go, and the waiting above would not have
  // been tested.
  EXPECT_GT(frames, 5);
  EXPECT_EQ(agent.GetPathStatus(), PathStatus::Complete);
}

TEST_F(AgentTest, TellsWhereItsPathLeads) {
  AddGround(30, 10);
  AddGround(10, 10, {40, 0, 0});  // out of reach
  Add<Wall>({0, 0, -2}, 1, 6);
  Agent& agent = AddAgent({-8, 0, -2});
  while (!WalkMesh::IsWhole()) Frame::Run(kFrame);
  // Relies on the mesh being whole, which the loop above waits for: then a single frame is enough
  // to answer a request.
  const auto ask = [&](const glm::vec3& goal) {
    agent.SetDestination(goal);
    EXPECT_TRUE(agent.IsPathPending());
    Frame::Run(kFrame);
    EXPECT_FALSE(agent.IsPathPending());
    return agent.GetPathStatus();
  };

  EXPECT_EQ(ask({8, 0, -2}), PathStatus::Complete);
  const std::vector<glm::vec3> corners = agent.Corners();
  ASSERT_GE(corners.size(), 4u);
  EXPECT_EQ(corners.front(), agent.Owner().Position());
  // The wall covers z from -5 to 1, which leaves its upper end as the way round; the path keeps
  // about 0.5 away from it, so it bends near z = 1.5.
  EXPECT_NEAR(corners[1].z, 1 + 0.5f, 0.3f) << "around the end of the wall";
  // Two slanting legs, each 7 along and 3.6 across, make about 15.7; the 2.2 is for passing the
  // end of the wall, 17.9 in all.
  EXPECT_NEAR(agent.RemainingDistance(), 2 * std::hypot(7, 3.6f) + 2.2f, 1);

  EXPECT_EQ(ask({40, 0, 0}), PathStatus::Partial);
  while (IsWalking(agent)) Frame::Run(kFrame);
  // The first ground ends at x = 15 and the second begins at 35, so the partial path stops at the
  // edge facing the goal.
  EXPECT_NEAR(agent.Owner().Position().x, 15, 0.3f) << "as near as one gets";

  // Far from both grounds, unlike the goal before, which lay on a ground that couldn't be reached.
  EXPECT_EQ(ask({0, 0, 90}), PathStatus::Invalid);
  EXPECT_EQ(agent.Velocity(), glm::vec3(0));
  EXPECT_EQ(agent.RemainingDistance(), INFINITY);
}

TEST_F(AgentTest, StandsOnTheMeshOnlyWhileEnabled) {
  AddGround(20, 20);
  Agent& agent = AddAgent({13, 2, 0});
  SceneObject& object = agent.Owner();
  Frame::Run(kFrame);
  // It was put 3 beyond the edge at x = 10 and 2 above the ground; one frame brings it to the
  // nearest place on the mesh.
  EXPECT_NEAR(FlatDistance(object.Position(), {10, 0, 0}), 0, 0.3f);
  EXPECT_EQ(object.Position().y, 0);

  agent.SetDestination({-5, 0, 0});
  for (int i = 0; i < 30; ++i) Frame::Run(kFrame);
  // Moved by hand in the middle of a walk: the agent has to take the new position over rather than
  // return to its own, and keep its destination.
  object.SetPosition({0, 0, 9});
  Frame::Run(kFrame);
  EXPECT_NEAR(FlatDistance(object.Position(), {0, 0, 9}), 0, 0.1f)
      << "put somewhere else, it goes on from there";
  while (IsWalking(agent)) Frame::Run(kFrame);
  EXPECT_NEAR(FlatDistance(object.Position(), {-5, 0, 0}), 0, 0.1f);

  agent.SetDestination({5, 0, 0});
  for (int i = 0; i < 30; ++i) Frame::Run(kFrame);
  agent.SetEnabled(false);
  EXPECT_EQ(agent.Velocity(), glm::vec3(0));
  // Off the ground and in the air, where an enabled agent would be pulled back to the mesh.
  object.SetPosition({50, 7, 0});
  Frame::Run(kFrame);
  EXPECT_EQ(object.Position(), glm::vec3(50, 7, 0));
  agent.SetDestination({1, 0, 0});
  for (int i = 0; i < 10; ++i) Frame::Run(kFrame);
  EXPECT_TRUE(agent.IsPathPending()) << "until it is enabled";
}

TEST_F(AgentTest, TurnsAlongItsPathOnlyWhenAsked) {
  AddGround(20, 20);
  Agent& agent = AddAgent({0, 0, 0});
  Walk(agent, {5, 0, 0});
  // Walking towards +x is an angle of 90 degrees about y.
  EXPECT_NEAR(agent.Owner().Angles().y, 90, 2);
  agent.TurnsAlongPath = false;
  Walk(agent, {0, 0, 5});
  // The second walk heads for -x and +z, so an agent that still turned would no longer be at 90.
  EXPECT_NEAR(agent.Owner().Angles().y, 90, 2);
}

TEST_F(AgentTest, WalksAroundWhateverComesUpOnItsWay) {
  AddGround(30, 20);
  Agent& agent = AddAgent({-10, 0, 0});
  Obstacle& car = Add<Obstacle>({2, 0, 0}, 3, 8);
  // Switched off for the first walk, which gives the time for the free way to compare with at the
  // end.
  car.SetEnabled(false);
  const float straight = Walk(agent, {10, 0, 0});
  agent.Owner().SetPosition({-10, 0, 0});
  agent.SetDestination({10, 0, 0});
  for (int i = 0; i < 30; ++i) Frame::Run(kFrame);
  // Half a second into the walk, so the path already found leads straight through the car, which
  // spans x from 0.5 to 3.5.
  car.SetEnabled(true);
  float closest = 9;
  while (IsWalking(agent)) {
    Frame::Run(kFrame);
    closest = std::min(closest, car.GetFootprint().Measure(OnGround(agent.Owner().Position())).distance);
  }
  EXPECT_GT(closest, 0.3f);
  EXPECT_NEAR(agent.Owner().Position().x, 10, 0.1f);
  car.SetEnabled(false);
  agent.Owner().SetPosition({-10, 0, 0});
  EXPECT_NEAR(Walk(agent, {10, 0, 0}), straight, 0.1f) << "and straight on once it has gone";
}

TEST_F(AgentTest, GoesAroundABedUnlessItIsWantedThere) {
  AddGround(30, 20);
  const Detour& bed = Add<Detour>({0, 0, 0}, 4.8f, 4.2f);
  Agent& agent = AddAgent({-9, 0, 0.6f});
  agent.SetDestination({9, 0, 0.6f});
  float least = INFINITY;
  do {
    Frame::Run(kFrame);
    least = std::min(least, bed.GetFootprint().Measure(OnGround(agent.Owner().Position())).distance);
  } while (IsWalking(agent));
  // Distances are negative inside a footprint. The straight line at z = 0.6 would pass 1.5 deep,
  // as the bed reaches to z = 2.1, so this fails unless the agent goes around.
  EXPECT_GT(least, -0.5f);  // a corner may be cut
  EXPECT_NEAR(agent.Owner().Position().x, 9, 0.1f);
  // A goal inside the bed has to be reached, though on the way elsewhere the bed is avoided.
  Walk(agent, {0, 0, 0});
  EXPECT_LT(FlatDistance(agent.Owner().Position(), {}), 0.1f);
}

TEST_F(AgentTest, ABuildingThatGrowsIsInTheWayOnceItStands) {
  AddGround(30, 20);
  Agent& agent = AddAgent({-10, 0, 0});
  Wall& wall = Add<Wall>({0, 0, 0}, 2, 6);
  const int before = WalkMesh::Version();
  for (int i = 0; i <= 40; ++i) {
    // Grows from nothing to full size in 41 frames, changing its footprint in each of them.
    wall.Owner().SetLocalScale(glm::vec3(static_cast<float>(i) / 40));
    Frame::Run(kFrame);
  }
  EXPECT_LE(WalkMesh::Version(), before + 2) << "one new mesh, not forty";
  agent.SetDestination({10, 0, 0});
  for (int i = 0; i < 3; ++i) Frame::Run(kFrame);
  // A straight path has two corners, start and goal; a third shows that it bends around the
  // finished wall.
  EXPECT_GT(agent.Corners().size(), 2u);
}

TEST_F(AgentTest, StopsBeforeWhoeverStandsOnItsGoal) {
  AddGround(30, 30);
  std::vector<Agent*> agents;
  for (int i = 0; i < 7; ++i) agents.push_back(&AddAgent({-12 + 4 * i, 0, i % 2 ? 10 : -10}));
  for (Agent* agent : agents) agent->SetDestination({0, 0, 0});
  float seconds = 0;
  for (; std::ranges::any_of(agents, [](Agent* agent) { return IsWalking(*agent); }); seconds += kFrame) {
    // Agents jostling for one spot might never come to rest; this ends the loop then.
    ASSERT_LT(seconds, 6);
    Frame::Run(kFrame);
  }
  for (const Agent* agent : agents) {
    EXPECT_LT(glm::length(agent->Owner().Position()), 3.2f);
    // They count as arrived although at most one can stand on the goal.
    EXPECT_EQ(agent->RemainingDistance(), 0);
    for (const Agent* other : agents) {
      // The distance to itself is 0 and would fail.
      if (other == agent) continue;
      EXPECT_GT(FlatDistance(agent->Owner().Position(), other->Owner().Position()), 1.0f);
    }
  }
}

TEST_F(AgentTest, TheLowerNumberGivesWayLess) {
  AddGround(40, 20);
  // The offset of 0.1 keeps the two from meeting exactly head on.
  Agent& first = AddAgent({-10, 0, 0.1f}, 0);
  Agent& second = AddAgent({10, 0, 0}, 99);
  first.SetDestination({10, 0, 0});
  second.SetDestination({-10, 0, 0});
  float firstAside = 0;
  float secondAside = 0;
  float closest = 9;
  while (IsWalking(first) || IsWalking(second)) {
    Frame::Run(kFrame);
    firstAside = std::max(firstAside, std::abs(first.Owner().Position().z));
    secondAside = std::max(secondAside, std::abs(second.Owner().Position().z));
    closest = std::min(closest, FlatDistance(first.Owner().Position(), second.Owner().Position()));
  }
  // If the first strays 0.4 from the middle line, the second has to stray more than 0.6.
  EXPECT_LT(1.5f * firstAside, secondAside);
  EXPECT_GT(closest, 1.1f) << "and they never touch";
}

TEST_F(AgentTest, DriftsOutOfOthersItIsSwitchedOnIn) {
  AddGround(30, 30);
  Agent& first = AddAgent({0, 0, 0});
  Agent& second = AddAgent({0, 0, 0});
  first.SetDestination({10, 0, 0});
  second.SetDestination({10, 0, 0});
  glm::vec3 last = second.Owner().Position();
  for (int i = 0; i < 60; ++i) {
    Frame::Run(kFrame);
    // Two agents on one spot have to slide apart over several frames; a leap of 0.3 within a frame
    // would be seen as a jerk.
    EXPECT_LT(glm::distance(second.Owner().Position(), last), 0.3f);
    last = second.Owner().Position();
  }
  EXPECT_GT(FlatDistance(first.Owner().Position(), last), 1.1f);
}

TEST_F(AgentTest, WalksAroundThePlayerButIsNeverHeldUpByIt) {
  // The strip reaches from z = -1.3 to 1.3. With the player at -0.5, the wider side leaves 1.8
  // between its middle and the edge, just room to pass.
  AddGround(40, 2.6f);
  Agent& agent = AddAgent({-10, 0, 0});
  SceneObject& player = SceneObject::Create("player");
  player.Add<Mover>();
  player.SetPosition({0, 0, -0.5f});
  float closest = 9;
  agent.SetDestination({10, 0, 0});
  while (IsWalking(agent)) {
    Frame::Run(kFrame);
    closest = std::min(closest, FlatDistance(agent.Owner().Position(), player.Position()));
  }
  EXPECT_GT(closest, 1.1f);
  // Unlike a goal on which another agent stands, one under the player is walked right up to.
  EXPECT_LT(Walk(agent, player.Position()), 4);
  EXPECT_LT(FlatDistance(agent.Owner().Position(), player.Position()), 0.2f);
}

class Counter : public Component {
 public:
  static auto Fields() { return NoFields<Counter>(); }
  void OnAreaEntered(Body&) override { ++entered; }
  void OnAreaLeft(Body&) override { ++left; }
  int entered = 0;
  int left = 0;
};

TEST_F(AgentTest, SetsOffAreasOnItsWay) {
  AddGround(30, 10);
  SceneObject& door = SceneObject::Create("door");
  const Counter& counter = door.Add<Counter>();
  door.Add<Area>([](Area& area) { area.Width = area.Depth = 4; });
  Agent& agent = AddAgent({-10, 0, 0});
  agent.Owner().Add<Body>();
  Walk(agent, {10, 0, 0});
  // Areas tell their events in physics steps, so some time passes before the counts are read.
  Frame::Run(0.1);
  EXPECT_EQ(counter.entered, 1);
  EXPECT_EQ(counter.left, 1);
}

// Watches a crowd in which everybody who arrives sets off again.
class Strollers {
 public:
  explicit Strollers(std::function<glm::vec3(size_t)> choose) : choose_(std::move(choose)) {}

  // Asks for a destination at once, so whatever the chooser uses has to be ready before. The index
  // handed to it is the order of adding.
  void Add(Agent& agent) {
    strollers_.push_back({&agent});
    SetOff(strollers_.size() - 1);
  }
  // Looks at everybody after each frame, in the order of adding, which keeps the calls to the
  // chooser in a repeatable order.
  void WatchFor(float seconds) {
    for (float passed = 0; passed < seconds; passed += kFrame) {
      Frame::Run(kFrame);
      for (size_t i = 0; i < strollers_.size(); ++i) Watch(i);
    }
  }

  int Arrivals = 0;
  float LongestDelay = 0;  // without coming nearer to the goal
  float NearestWall = INFINITY;

 private:
  struct Stroller {
    Agent* agent;
    float nearest = INFINITY;
    float delay = 0;
  };

  void SetOff(size_t index) {
    strollers_[index].agent->SetDestination(choose_(index));
    strollers_[index].nearest = INFINITY;
    strollers_[index].delay = 0;
  }
  // A settled path and no velocity count as an arrival, wherever the agent has stopped. Frames
  // spent waiting for a path add no delay.
  void Watch(size_t index) {
    Stroller& stroller = strollers_[index];
    if (stroller.agent->IsPathPending()) return;
    if (!IsWalking(*stroller.agent)) {
      ++Arrivals;
      SetOff(index);
      return;
    }
    const float rest = stroller.agent->RemainingDistance();
    // Progress counts in strides of more than 0.3: with a nearest of 10, a rest of 9.8 still adds
    // to the delay, while 9.6 clears it and becomes the new nearest. Creeping or circling
    // therefore can't hide a jam. The first frame after setting off compares with INFINITY and so
    // starts at 0.
    stroller.delay = rest < stroller.nearest - 0.3f ? 0 : stroller.delay + static_cast<float>(kFrame);
    if (stroller.delay == 0) stroller.nearest = rest;
    LongestDelay = std::max(LongestDelay, stroller.delay);
    const glm::vec2 place = OnGround(stroller.agent->Owner().Position());
    Terrain::VisitBlocks(place, [&](const Terrain::Part& part) {
      NearestWall = std::min(NearestWall, part.footprint.Get().Measure(place).distance);
    });
  }

  std::function<glm::vec3(size_t)> choose_;
  std::vector<Stroller> strollers_;
};

TEST_F(AgentTest, TwoStreamsKeepMovingThroughANarrowDoor) {
  AddGround(40, 20);
  // The walls cover z from -10 to -1.3 and from 1.3 to 10, the full depth of the ground, so the
  // gap is the one way across.
  Add<Wall>({0, 0, -5.65f}, 0.6f, 8.7f);  // a door of 2.6 between them
  Add<Wall>({0, 0, 5.65f}, 0.6f, 8.7f);
  Random random(1);
  std::vector<int> trips(8);
  Strollers strollers([&](size_t index) {
    // Sides alternate from trip to trip. Index 0 starts at x = -8; its first trip gives 1 + 0,
    // odd, so side -1, where it is already; the second gives 2, so it crosses. Odd indices do the
    // same from the other side.
    const float side = (++trips[index] + index) % 2 ? -1 : 1;
    return glm::vec3(side * random.Range(6.0f, 18.0f), 0, random.Range(-8.0f, 8.0f));
  });
  for (int i = 0; i < 8; ++i) strollers.Add(AddAgent({i % 2 ? 8 : -8, 0, 2.0f * i - 7}, i));
  strollers.WatchFor(120);
  // For eight agents that is over 22 trips each, or one in little more than 5 seconds.
  EXPECT_GT(strollers.Arrivals, 180);
  EXPECT_LT(strollers.LongestDelay, 5);
  EXPECT_GT(strollers.NearestWall, 0.3f);
}

class SquareTest : public AgentTest {
 protected:
  // Sets twelve walls, four across and three deep, each turned differently: 0, 37, 74, then 111 %
  // 90 = 21 degrees and so on. Ground and walls come first, because adding a stroller at once
  // looks for a free place on the mesh.
  void Fill(int count) {
    AddGround(40, 40);
    for (int i = 0; i < 12; ++i) {
      Add<Wall>({-13.5f + 9 * (i % 4), 0, -10 + 10 * (i / 4)}, 4, 2, static_cast<float>(37 * i % 90));
    }
    for (int i = 0; i < count; ++i) {
      // Sixteen agents stand from x = -18 to 18 in front of the first row, with priorities from 0
      // to 90.
      agents_.push_back(&AddAgent({-18.0f + 2.4f * i, 0, -16}, 6 * i));
      strollers_.Add(*agents_.back());
    }
  }
  // Draws until a place lies on the mesh. One inside a wall has its nearest mesh point farther off
  // than 0.1 and is drawn again, so the number of draws depends on the mesh as well as on the
  // seed.
  glm::vec3 ChooseFreePlace() {
    while (true) {
      const glm::vec3 place(random_.Range(-19.0f, 19.0f), 0, random_.Range(-19.0f, 19.0f));
      const WalkMesh::Place nearest = WalkMesh::Nearest(place, 1);
      if (nearest && glm::distance(nearest.position, place) < 0.1f) return place;
    }
  }

  Random random_{1};
  std::vector<Agent*> agents_;
  Strollers strollers_{[this](size_t) { return ChooseFreePlace(); }};
};

TEST_F(SquareTest, NobodyIsStuckInTenMinutes) {
  Fill(16);
  strollers_.WatchFor(600);
  // 125 trips for each of the sixteen, one in 4.8 seconds.
  EXPECT_GT(strollers_.Arrivals, 2000);
  EXPECT_LT(strollers_.LongestDelay, 5);
  EXPECT_GT(strollers_.NearestWall, 0.3f);
}

TEST_F(SquareTest, TheSameSeedGivesTheSameWalk) {
  std::vector<glm::vec3> ends[2];
  for (auto& places : ends) {
    random_.Seed(7);
    // The old strollers and agents_ point to agents that ended with the previous round, so both
    // start anew.
    strollers_ = Strollers([this](size_t) { return ChooseFreePlace(); });
    agents_.clear();
    Fill(16);
    strollers_.WatchFor(20);
    // Taken before the scene ends, since the agents are gone afterwards.
    for (const Agent* agent : agents_) places.push_back(agent->Owner().Position());
    Frame::End();
  }
  // Compared without tolerance: the slightest difference in the order of the sums would show.
  EXPECT_EQ(ends[0], ends[1]);
}

}  // namespace
}  // namespace engine
