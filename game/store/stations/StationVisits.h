#pragma once

#include <deque>

#include "engine/scene/FrameTask.h"

namespace game {

class MainPlayerController;
class ResourceProcessor;

// The stations where the player stands, each with the good that is meant there. He trades with one after
// another, and begins anew, as long as he stays.
class StationVisits {
 public:
  explicit StationVisits(MainPlayerController& player) : player_(player) {}

  void Enter(ResourceProcessor& station, int itemId);
  void Leave(ResourceProcessor& station, int itemId);
  void Stop();

 private:
  struct Visit {
    engine::Ref<ResourceProcessor> station;
    int itemId;
  };

  engine::FrameTask TradeInTurns();
  // How many goods he takes there, if it hands out any.
  int CountWanted(const Visit& visit);
  bool IsOnlyPassing(const Visit& visit);
  float DistanceTo(const Visit& visit) const;
  bool IsOfUseAt(const engine::SceneObject& goal, const Visit& visit) const;

  MainPlayerController& player_;
  std::deque<Visit> handlingProcessorTypeList;
  double lastPassing_ = 0;
  engine::TaskHandle handleProcessorFrameTask;
};

}  // namespace game
