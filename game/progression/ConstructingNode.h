#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace game {

// The site on which a building of a store is built anew.
class ConstructingNode : public engine::Component {
 public:
  static engine::FieldList<ConstructingNode> Fields() { return {}; }

  // Calls back once, when the building is done.
  void Init(const std::string& key, engine::Callback<> onEnd);
};

}  // namespace game
