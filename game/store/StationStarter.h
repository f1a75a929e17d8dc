#pragma once

#include "engine/scene/Component.h"

namespace game {

// Starts all stations below it, where no node of a store's graph does.
class StationStarter : public engine::Component {
 public:
  bool FillsAll = false;

  static auto Fields() { return engine::Fields<&StationStarter::FillsAll>(); }

  void OnStart() override;
};

}  // namespace game
