#pragma once

#include "engine/scene/Component.h"

namespace game {

// Where a node of the store's graph stands in the scene.
class UnlockNode : public engine::Component {
 public:
  std::string Key;

  static auto Fields() { return engine::Fields<&UnlockNode::Key>(); }

  void OnCreated() override;
};

}  // namespace game
