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
  std::vector<Walker> walkers;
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
    static const int kAgain = getenv("AGAIN") ? atoi(getenv("AGAIN")) : 60;
    if (agent->state_ == Agent::State::Walking && !agent->isPending_ && (Time::Frame() - agent->requestedIn_) % kAgain == 0) agent->FindRoute();
  }
  const int steps = static_cast<int>(std::ceil(Time::Delta() / kLongestStep - 1e-3f));
  for (int i = 0; i < steps; ++i) Walk(Time::Delta() / static_cast<float>(steps));
}

void Crowd::Walk(float seconds) {
  auto& walkers = state->walkers;
  const auto& agents = state->agents;
  walkers.resize(agents.size());
  for (size_t i = 0; i < agents.size(); ++i) walkers[i] = agents[i]->Describe(seconds);
  state->giveWay.Step(walkers, seconds);
  for (size_t i = 0; i < agents.size(); ++i) {
    if (walkers[i].isWalking) agents[i]->Follow(walkers[i], seconds);
  }
}

}  // namespace engine
