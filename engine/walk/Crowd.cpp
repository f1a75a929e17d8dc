/*
 * Moves all joined agents once a frame, in equal short steps. In each step agents and movers
 * become walkers, GiveWay settles where they go, and the agents follow the result. The lists hold
 * plain pointers, so whoever joins has to leave before it is destroyed.
 */
#include "engine/walk/Crowd.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/walk/Agent.h"
#include "engine/walk/GiveWay.h"
#include "engine/walk/Mover.h"

namespace engine {
namespace {

constexpr float kLongestStep = 1.0f / 30;
constexpr size_t kFramesBetweenSearches = 60;

}  // namespace

struct Crowd::State {
  State() { Frame::On(FramePart::Walking) += Callback<>::To<&Crowd::Step>(); }

  std::vector<Agent*> agents;
  std::vector<Mover*> movers;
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

void Crowd::Join(Mover& mover) {
  state->movers.push_back(&mover);
}

void Crowd::Leave(Mover& mover) {
  std::erase(state->movers, &mover);
}

bool Crowd::Walks(const SceneObject& object) {
  return std::ranges::any_of(state->agents, [&](const Agent* agent) { return &agent->Owner() == &object; });
}

void Crowd::Step() {
  const auto& agents = state->agents;
  for (Agent* agent : agents) agent->Prepare();
  // Others may push a walker to where another way is shorter, so each searches again once in a while.
  const size_t first = static_cast<size_t>(Time::Frame()) % kFramesBetweenSearches;
  // In frame 61, with 150 agents, these are 1, 61 and 121, which spreads the cost of searching.
  for (size_t i = first; i < agents.size(); i += kFramesBetweenSearches) agents[i]->SearchAgain();
  // A frame of 0.05 s gives two steps of 0.025 s. The small subtraction keeps one of barely over
  // 1/30 s from being cut in two.
  const int steps = static_cast<int>(std::ceil(Time::Delta() / kLongestStep - 1e-3f));
  for (int i = 0; i < steps; ++i) Walk(Time::Delta() / static_cast<float>(steps));
}

void Crowd::Walk(float seconds) {
  auto& walkers = state->walkers;
  const auto& agents = state->agents;
  walkers.clear();
  for (Agent* agent : agents) walkers.push_back(agent->Describe(seconds));
  for (const Mover* mover : state->movers) {
    if (!mover->IsResting()) walkers.push_back(mover->Describe());
  }
  state->giveWay.Step(walkers, seconds);
  // Agents were described first, so walker i belongs to agent i, and the movers behind them aren't
  // followed.
  for (size_t i = 0; i < agents.size(); ++i) {
    if (walkers[i].isWalking) agents[i]->Follow(walkers[i], seconds);
  }
}

}  // namespace engine
