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

void Agent::Place(const glm::vec3& position, const glm::vec3& velocity, float seconds) {
  route_.Move(position);
  velocity_ = velocity;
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
}

void Agent::Arrive() {
  state_ = State::Arrived;
  velocity_ = {};
}

}  // namespace engine
