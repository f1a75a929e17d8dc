#pragma once

#include <vector>

#include "engine/picture/Visual.h"

namespace game {

// Something that can be faded: what is seen of it, and how solid that was. It is known by where it stood when
// it was made. Nothing in the game uses it yet.
class FadingObject : public engine::Component {
 public:
  std::vector<engine::Ref<engine::Visual>> Renderers;  // all of it, where content names none
  glm::vec3 Position{0};
  float InitialAlpha = 1;

  static auto Fields() { return engine::Fields<&FadingObject::Renderers>(); }

  bool operator==(const FadingObject& other) const { return Position == other.Position; }
  size_t GetHashCode() const;

  void OnCreated() override;
};

}  // namespace game
