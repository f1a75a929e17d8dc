#pragma once

#include "engine/scene/Component.h"

namespace game {

// The pad on which the player pays for a node.
class UnlockPlot : public engine::Component {
 public:
  static engine::FieldList<UnlockPlot> Fields() { return {}; }

  // It now stands for that node; `isInit` while the store is being loaded.
  virtual void Init(const std::string& /*key*/, bool /*isInit*/) {}
};

}  // namespace game
