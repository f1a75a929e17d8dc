#pragma once

#include "engine/scene/Component.h"
#include "engine/walk/Walker.h"

namespace engine {

// Moves its object as whoever steers it wants, and slides it along the walls. It rests while an agent walks
// the same object. To put the object somewhere else, set its position.
class Mover : public Component {
 public:
  static constexpr bool kOnlyOne = true;

  float Radius = 0.6f;
  float Height = 2.4f;

  static auto Fields() { return engine::Fields<&Mover::Radius, &Mover::Height>(); }

  // To be called once a frame, also while standing, with a velocity in units a second. Its vertical part
  // counts for nothing: the mover keeps to the ground by itself.
  void Move(const glm::vec3& velocity);
  // How it moved in the last call.
  const glm::vec3& Velocity() const { return velocity_; }
  bool IsResting() const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class Crowd;

  Walker Describe() const;
  // At most `most` far.
  glm::vec2 Slide(const glm::vec2& from, const glm::vec2& step, float most) const;

  glm::vec3 velocity_{0};
};

}  // namespace engine
