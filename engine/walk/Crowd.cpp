#include "engine/walk/Crowd.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/walk/Agent.h"
#include "engine/walk/GiveWay.h"

namespace engine {
namespace {

constexpr float kLongestStep = 1.0f / 30;

}  // namespace

struct Crowd::State {
  State() { Frame::On(FramePart::Walking) += Callback<>::To<&Crowd::Step>(); }

  std::vector<Agent*> agents;
  GiveWay giveWay;
};

PerRun<Crowd::State> Crowd::state;

void Crowd::Join(Agent& agent) {
  state->agents.push_back(&agent);
}

void Crowd::Leave(Agent& agent) {
  std::erase(state->agents, &agent);
}

void Crowd::Step() {
  for (Agent* agent : state->agents) {
    agent->KeepPlace();
    if (agent->isPending_ && agent->requestedIn_ < Time::Frame()) agent->FindRoute();
  }
  const int steps = static_cast<int>(std::ceil(Time::Delta() / kLongestStep - 1e-3f));
  for (int i = 0; i < steps; ++i) Walk(Time::Delta() / static_cast<float>(steps));
}

void Crowd::Walk(float seconds) {
  auto& walkers = state->giveWay.Walkers;
  const auto& agents = state->agents;
  walkers.resize(agents.size());
  for (size_t i = 0; i < agents.size(); ++i) {
    Agent& agent = *agents[i];
    Walker& walker = walkers[i];
    walker.position = OnGround(agent.route_.Start());
    walker.velocity = OnGround(agent.velocity_);
    walker.radius = agent.Radius;
    walker.speed = agent.Speed;
    walker.acceleration = agent.Acceleration;
    walker.isWalking = agent.state_ == Agent::State::Walking;
    walker.wish = {};
    if (!walker.isWalking) continue;
    std::array<glm::vec3, 4> corners;
    const size_t count = agent.route_.FindCorners(corners);
    if (count < 2) continue;
    const glm::vec2 way = OnGround(corners[1]) - walker.position;
    const float length = glm::length(way);
    float speed = agent.Speed;
    const bool seesEnd = corners[count - 1] == agent.route_.End();
    if (seesEnd) {
      float rest = 0;
      for (size_t k = 1; k < count; ++k) rest += glm::distance(corners[k - 1], corners[k]);
      speed = std::min({speed, std::sqrt(2 * agent.Acceleration * rest), rest / seconds});
      if (rest <= agent.StoppingDistance) speed = 0;
    }
    if (length > 1e-5f) walker.wish = way * (speed / length);
  }
  state->giveWay.Step(seconds);
  for (size_t i = 0; i < agents.size(); ++i) {
    Agent& agent = *agents[i];
    const Walker& walker = walkers[i];
    if (!walker.isWalking) continue;
    agent.Place(glm::vec3(walker.position.x, agent.route_.Start().y, walker.position.y),
                {walker.velocity.x, 0, walker.velocity.y}, seconds);
    const float rest = glm::distance(agent.route_.Start(), agent.route_.End());
    if (rest <= std::max(agent.StoppingDistance, 0.02f) &&
        glm::length(walker.velocity) < agent.Acceleration * seconds) {
      agent.Arrive();
    }
  }
}

}  // namespace engine
