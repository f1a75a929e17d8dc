/*
 * Leans and turns a figure after the parent that carries it. Each late update measures the
 * parent's pace, compares it with a slower average and gives the difference to a spring as its
 * target; the look follows the parent's direction with a lag. Both are then joined into one world
 * rotation.
 */
#include "game/store/people/BodyLean.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/scene/Frame.h"

namespace game {
namespace {

const engine::Registered<BodyLean> registeredBodyLean;

constexpr float kFastest = 40;      // units a second; whoever is faster was put somewhere else
constexpr float kPaceTime = 0.04f;  // seconds, likewise the next one
constexpr float kUsualTime = 0.2f;
constexpr float kLeanPerPace = 1.9f;

// The share of the way to cover in this time. Two short steps cover as much as one long one, so
// the frame rate doesn't change the motion.
float Part(float seconds, float time) {
  return 1 - std::exp(-seconds / time);
}

glm::vec2 OnGround(const glm::vec3& place) {
  return {place.x, place.z};
}

float TurnOf(const engine::SceneObject& object) {
  const glm::vec3 forward = object.Forward();
  return glm::degrees(std::atan2(forward.x, forward.z));
}

}  // namespace

void BodyLean::OnEnabled() {
  const engine::SceneObject& walker = Owner().Parent() ? *Owner().Parent() : Owner();
  position_ = OnGround(walker.Position());
  turn_ = TurnOf(walker);
  lastUpdate_ = engine::Time::Now();
  // Starts at rest, so that time spent disabled causes no lean.
  pace_ = usual_ = lean_.value = lean_.velocity = {0, 0};
}

void BodyLean::OnLateUpdate() {
  if (!engine::Frame::IsForEyes()) return;
  const double now = engine::Time::Now();
  const auto seconds = static_cast<float>(now - std::exchange(lastUpdate_, now));
  if (seconds <= 0 || !Owner().Parent()) return;
  FollowPace(seconds);
  lean_.Step(seconds);

  const float goal = TurnOf(*Owner().Parent());
  // The short way round: from 350 to 10 degrees it is 20, not -340.
  const float left = std::remainder(goal - turn_, 360.0f);
  turn_ = goal - left * (1 - Part(seconds, TurnTime));

  const bool isUpright = glm::length(lean_.value) < 0.05f && std::abs(left) < 0.05f;
  if (isUpright) return Owner().SetLocalRotation({1, 0, 0, 0});
  // The bend is about the world's axes and so is applied after the look.
  const glm::quat bend(glm::radians(glm::vec3(lean_.value.y, 0, -lean_.value.x)));
  const glm::quat look = glm::angleAxis(glm::radians(turn_), glm::vec3(0, 1, 0));
  Owner().SetRotation(bend * look);
}

void BodyLean::FollowPace(float seconds) {
  const glm::vec2 position = OnGround(Owner().Parent()->Position());
  glm::vec2 pace = (position - std::exchange(position_, position)) / seconds;
  // The old pace bridges a jump; position_ has moved on already, so it counts for one frame.
  if (glm::length(pace) > kFastest) pace = pace_;
  pace_ += (pace - pace_) * Part(seconds, kPaceTime);
  usual_ += (pace_ - usual_) * Part(seconds, kUsualTime);
  // At a steady pace both become equal and the figure stands upright.
  lean_.target = (pace_ - usual_) * kLeanPerPace;
  const float size = glm::length(lean_.target);
  if (size > Most) lean_.target *= Most / size;
}

}  // namespace game
