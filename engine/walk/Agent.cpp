#include "engine/walk/Agent.h"

#include "engine/scene/Time.h"
#include "engine/walk/Crowd.h"
#include "engine/walk/Footprint.h"

namespace engine {
namespace {

const Registered<Agent> registeredAgent;

constexpr float kReachOfMesh = 20;    // how far off the mesh it may be put
constexpr float kNearEnough = 0.02f;  // where no stopping distance is given
constexpr float kHardlyMoving = 0.01f;
constexpr float kTurnsASecond = 12;       // how fast it follows small changes of direction
constexpr float kStraightOn = 0.999998f;  // the cosine of a turn that nobody sees

}  // namespace

void Agent::OnEnabled() {
  isOnMesh_ = false;
  Crowd::Join(*this);
}

void Agent::OnDisabled() {
  velocity_ = {};
  mood_ = {};
  isWalking_ = isPending_ = false;
  Crowd::Leave(*this);
}

void Agent::SetDestination(const glm::vec3& destination) {
  destination_ = destination;
  isPending_ = true;
  requestedIn_ = Time::Frame();
}

std::vector<glm::vec3> Agent::Corners() const {
  std::vector<glm::vec3> corners;
  if (!isWalking_) return corners;
  corners.resize(64);  // far more than any way through a town has
  corners.resize(route_.FindCorners(corners));
  return corners;
}

float Agent::RemainingDistance() const {
  if (isPending_ || status_ == PathStatus::Invalid) return INFINITY;
  float distance = 0;
  const std::vector<glm::vec3> corners = Corners();
  for (size_t i = 1; i < corners.size(); ++i) distance += glm::distance(corners[i - 1], corners[i]);
  return distance;
}

void Agent::Prepare() {
  if (!isOnMesh_ || IsMovedByOthers()) {
    velocity_ = {};
    StandOnMesh();
  } else if (meshVersion_ != WalkMesh::Version()) {
    meshVersion_ = WalkMesh::Version();
    if (!route_.IsWhole()) StandOnMesh();
  }
  if (isPending_ && Time::Frame() > requestedIn_ && WalkMesh::IsWhole()) FindRoute();
}

void Agent::StandOnMesh() {
  meshVersion_ = WalkMesh::Version();
  const WalkMesh::Place place = WalkMesh::Nearest(Owner().Position(), kReachOfMesh);
  isOnMesh_ = static_cast<bool>(place);
  written_ = Owner().Position();
  if (!isOnMesh_) return;
  route_.Stand(place);
  Write();
  SearchAgain();
}

void Agent::SearchAgain() {
  if (!isWalking_ || isPending_) return;
  isPending_ = !WalkMesh::IsWhole();
  if (!isPending_) FindRoute();
}

void Agent::FindRoute() {
  const WalkMesh::Place goal = isOnMesh_ ? WalkMesh::Nearest(destination_) : WalkMesh::Place{};
  status_ = goal ? route_.Find(goal) : PathStatus::Invalid;
  isPending_ = false;
  isWalking_ = status_ != PathStatus::Invalid;
  if (!isWalking_) velocity_ = {};
  if (isWalking_ && velocity_ == glm::vec3(0)) velocity_ = Owner().Forward() * kHardlyMoving;
}

Walker Agent::Describe(float seconds) {
  Walker walker{.position = OnGround(route_.Start()),
                .velocity = OnGround(velocity_),
                .toGoal = INFINITY,
                .radius = Radius,
                .bottom = route_.Start().y,
                .top = route_.Start().y + Height,
                .speed = Speed,
                .acceleration = Acceleration,
                .priority = AvoidancePriority,
                .isWalking = isWalking_,
                .mood = mood_};
  if (!isWalking_) return walker;
  const Route::Ahead ahead = route_.LookAhead();
  float speed = Speed;
  if (std::isfinite(ahead.toEnd)) {
    walker.goal = OnGround(route_.End());
    walker.toGoal = ahead.toEnd;
    // What it can still brake from, one step of this length later.
    const float half = Acceleration * seconds / 2;
    const float braking = std::sqrt(2 * Acceleration * walker.toGoal + half * half) - half;
    speed = walker.toGoal <= StoppingDistance ? 0 : std::min({speed, braking, walker.toGoal / seconds});
  }
  const glm::vec2 way = OnGround(ahead.corner - route_.Start());
  const float length = glm::length(way);
  if (length > 1e-5f) walker.wish = way * (speed / length);
  return walker;
}

void Agent::Follow(const Walker& walker, float seconds) {
  route_.Move(glm::vec3(walker.position.x, route_.Start().y, walker.position.y));
  mood_ = walker.mood;
  velocity_ = {walker.velocity.x, 0, walker.velocity.y};
  isAhead_ = true;
  if (TurnsAlongPath) Turn(seconds);

  const float speed = glm::length(velocity_);
  const bool isThere =
      glm::distance(route_.Start(), route_.End()) <= std::max(StoppingDistance, kNearEnough) &&
      speed <= Acceleration * seconds;
  if (isThere || mood_.isTooLate) {
    isWalking_ = false;
    velocity_ = {};
    mood_ = {};
  } else if (speed < kHardlyMoving) {
    velocity_ = Owner().Forward() * kHardlyMoving;
  }
}

void Agent::EndFrame() {
  if (std::exchange(isAhead_, false)) Write();
}

void Agent::Write() {
  Owner().SetPosition(route_.Start() + glm::vec3(0, std::max(BaseOffset, 0.0f), 0));
  written_ = Owner().Position();
}

void Agent::Turn(float seconds) {
  const float speed = glm::length(velocity_);
  if (speed < Speed / 10) return;
  const glm::vec3 forward = Owner().Forward();
  if (glm::dot(forward, velocity_) > kStraightOn * speed) return;
  const float heading = glm::degrees(std::atan2(forward.x, forward.z));
  const float wanted = glm::degrees(std::atan2(velocity_.x, velocity_.z));
  const float most = AngularSpeed * seconds;
  const float turn = std::remainder(wanted - heading, 360.0f) * std::min(kTurnsASecond * seconds, 1.0f);
  Owner().SetAngles({0, heading + std::clamp(turn, -most, most), 0});
}

}  // namespace engine
