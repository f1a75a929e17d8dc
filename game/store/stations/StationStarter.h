#pragma once

#include "engine/scene/Component.h"

namespace game {

class ResourceProcessor;

// Starts all stations below it, where no node of a store's graph does. Scripts may ask for what is in each,
// by its name; what a machine has been given follows with the item's id: "Mill_10".
class StationStarter : public engine::Component {
 public:
  bool FillsAll = false;

  static auto Fields() { return engine::Fields<&StationStarter::FillsAll>(); }

  void OnStart() override;

 private:
  static void TellStock(const ResourceProcessor& station);
};

}  // namespace game
