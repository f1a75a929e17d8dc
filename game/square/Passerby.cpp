/*
 * Walks a figure about between the children of Places: it stands for a random while, picks a spot,
 * hands that to the agent and waits until the agent has come to rest, then begins again. Two facts
 * report on all passersby together: how long the longest walk under way has taken, and where
 * everybody is.
 */
#include "game/square/Passerby.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"

namespace game {
namespace {

const engine::Registered<Passerby> registeredPasserby;

constexpr float kRoomAroundPlace = 1.6f;

float Between(float least, float greatest) {
  return glm::mix(least, greatest, engine::Random::Shared().Value());
}

}  // namespace

void Passerby::OnCreated() {
  engine::Facts::Add("longest_walk", [] {
    double longest = 0;
    engine::World::Visit<Passerby>([&](const Passerby& passerby) {
      // Whoever is standing has 0 here and is left out, else the whole game time would count as
      // his walk.
      if (passerby.setOut_ > 0) longest = std::max(longest, engine::Time::Now() - passerby.setOut_);
    });
    return engine::Format("{0:F1}", longest);
  });
  engine::Facts::Add("crowd", [] {
    std::string places;
    engine::World::Visit<Passerby>([&](const Passerby& passerby) {
      const glm::vec3 position = passerby.Owner().Position();
      places += engine::Format("{0:F3} {1:F3}, ", position.x, position.z);
    });
    return places;
  });
}

void Passerby::OnStart() {
  agent_ = Find<engine::Agent>();
  animator_ = Owner().FindBelow<engine::Animator>();
  StartTask(Stroll());
}

engine::FrameTask Passerby::Stroll() {
  while (agent_ && Places) {
    SetWalking(false);
    co_await engine::Seconds(Between(LeastStay, LongestStay));
    SetWalking(true);
    agent_->SetDestination(ChoosePlace());
    // The velocity can still be zero while the path is being worked out, so that alone would end
    // the walk before it began.
    co_await engine::Until([this] { return !agent_->IsPathPending() && agent_->Velocity() == glm::vec3(0); });
  }
}

glm::vec3 Passerby::ChoosePlace() const {
  const auto& places = Places->Children();
  const int chosen = engine::Random::Shared().Range(0, static_cast<int>(places.size()));
  const float angle = Between(0, glm::two_pi<float>());
  // The distance is drawn evenly from 0 to 1.6, not by area, so the spots gather towards the
  // middle of the place.
  return places[chosen]->Position() +
         glm::vec3(std::cos(angle), 0, std::sin(angle)) * Between(0, kRoomAroundPlace);
}

void Passerby::SetWalking(bool isWalking) {
  setOut_ = isWalking ? engine::Time::Now() : 0;
  if (animator_) animator_->SetInt("MoveState", isWalking ? 1 : 0);
}

}  // namespace game
