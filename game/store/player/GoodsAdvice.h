#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

class MainPlayerController;
class ResourceProcessor;
class Shelf;

// Helps a player who waits at a shelf that takes nothing of what he carries: its sign shakes once, and the
// arrow at his feet leads him to where his goods belong.
class GoodsAdvice {
 public:
  explicit GoodsAdvice(MainPlayerController& player) : player_(player) {}

  void Enter(ResourceProcessor& station);
  void Leave(const ResourceProcessor& station);
  // To where they belong; tells which place that is, if there is one.
  engine::SceneObject* LeadWithGoods() const;

 private:
  engine::FrameTask WaitAt(engine::Ref<Shelf> shelf);

  MainPlayerController& player_;
  engine::Ref<Shelf> at_;
  engine::TaskHandle task_;
};

}  // namespace game
