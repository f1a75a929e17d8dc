#include "engine/walk/Agent.h"

#include "engine/scene/Time.h"
#include "engine/walk/Crowd.h"

namespace engine {
namespace {

const Registered<Agent> registered;

}  // namespace

void Agent::OnEnabled() {
  isOnMesh_ = false;
  isPending_ = false;
  state_ = State::Standing;
  velocity_ = {};
  Crowd::Join(*this);
}

void Agent::OnDisabled() {
  velocity_ = {};
  Crowd::Leave(*this);
}

void Agent::SetDestination(const glm::vec3& destination) {
  destination_ = destination;
  isPending_ = true;
  requestedIn_ = Time::Frame();
}

std::vector<glm::vec3> Agent::Corners() const {
  std::vector<glm::vec3> corners;
  if (state_ == State::Standing || !isOnMesh_) return corners;
  corners.resize(64);
  corners.resize(route_.FindCorners(corners));
  return corners;
}

float Agent::RemainingDistance() const {
  if (isPending_) return INFINITY;
  if (state_ != State::Walking) return 0;
  const std::vector<glm::vec3> corners = Corners();
  float distance = 0;
  for (size_t i = 1; i < corners.size(); ++i) distance += glm::distance(corners[i - 1], corners[i]);
  return distance;
}

void Agent::KeepPlace() {
  const glm::vec3 position = Owner().Position();
  const bool isMoved = !isOnMesh_ || position != written_;
  const int version = WalkMesh::Version();
  if (!isMoved && version == meshVersion_) return;
  const auto place = WalkMesh::Nearest(position, 20);
  isOnMesh_ = static_cast<bool>(place);
  meshVersion_ = version;
  if (!place) return;
  route_.Stand(place);
  if (isMoved) {
    velocity_ = {};
  }
  Owner().SetPosition(written_ = place.position + glm::vec3(0, std::max(BaseOffset, 0.0f), 0));
  written_ = Owner().Position();
  if (state_ == State::Walking) {
    FindRoute();
  }
}

void Agent::FindRoute() {
  isPending_ = false;
  const auto goal = isOnMesh_ ? WalkMesh::Nearest(destination_) : WalkMesh::Place{};
  status_ = goal ? route_.Find(goal) : PathStatus::Invalid;
  state_ = status_ == PathStatus::Invalid ? State::Standing : State::Walking;
}

Walker Agent::Describe(float seconds) const {
  Walker walker{.position = OnGround(route_.Start()),
                .velocity = OnGround(velocity_),
                .toGoal = INFINITY,
                .radius = Radius,
                .speed = Speed,
                .acceleration = Acceleration,
                .priority = AvoidancePriority,
                .isWalking = state_ == State::Walking,
                .mood = mood_};
  if (!walker.isWalking) return walker;
  std::array<glm::vec3, 5> corners;
  const size_t count = route_.FindCorners(corners);
  float speed = Speed;
  if (count < 2) return walker;
  if (count < corners.size()) {  // they reach to the end
    walker.toGoal = 0;
    walker.goal = OnGround(route_.End());
    for (size_t i = 1; i < count; ++i) walker.toGoal += glm::distance(corners[i - 1], corners[i]);
    speed = std::min({speed, std::sqrt(2 * Acceleration * walker.toGoal), walker.toGoal / seconds});
    if (walker.toGoal <= StoppingDistance) speed = 0;
  }
  const glm::vec2 way = OnGround(corners[1] - corners[0]);
  const float length = glm::length(way);
  if (length > 1e-5f) walker.wish = way * (speed / length);
  return walker;
}

void Agent::Follow(const Walker& walker, float seconds) {
  route_.Move(glm::vec3(walker.position.x, route_.Start().y, walker.position.y));
  mood_ = walker.mood;
  const glm::vec2 held = (OnGround(route_.Start()) - walker.position) / seconds;
  glm::vec2 velocity = walker.velocity;
  const float push = glm::length(held);
  static const bool kHeld = getenv("HELD") && atoi(getenv("HELD"));
  if (push > 1e-3f && kHeld) velocity += held / push * std::clamp(-glm::dot(velocity, held / push), 0.0f, push);
  velocity_ = {velocity.x, 0, velocity.y};
  Owner().SetPosition(route_.Start() + glm::vec3(0, std::max(BaseOffset, 0.0f), 0));
  written_ = Owner().Position();
  if (TurnsAlongPath && glm::dot(velocity_, velocity_) > 0.01f) {
    const float now = Owner().Angles().y;
    const float wanted = glm::degrees(std::atan2(velocity_.x, velocity_.z));
    float turn = std::remainder(wanted - now, 360.0f);
    const float most = AngularSpeed * seconds;
    turn = std::clamp(turn, -most, most);
    Owner().SetAngles({0, now + turn, 0});
  }
  const float rest = glm::distance(route_.Start(), route_.End());
  const bool isThere = rest <= std::max(StoppingDistance, 0.02f) && glm::length(walker.velocity) < Acceleration * seconds;
  if (isThere || mood_.isTooLate) {
    Arrive();
    return;
  }
  if (glm::dot(velocity_, velocity_) < 1e-4f) velocity_ = {0, 0, 0.01f};
}

void Agent::Arrive() {
  state_ = State::Arrived;
  mood_ = {};
  velocity_ = {};
}

}  // namespace engine
