#pragma once

#include "engine/scene/Component.h"

namespace game {

// Starts all stations below it, where no node of a store's graph does.
class StationStarter : public engine::Component {
 public:
  static engine::FieldList<StationStarter> Fields() { return {}; }

  void OnStart() override;
};

}  // namespace game
