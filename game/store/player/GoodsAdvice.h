#pragma once

#include "engine/scene/FrameTask.h"

namespace engine {
class SceneObject;
}

namespace game {

class MainPlayerController;
class ResourceProcessor;
class Shelf;

// Helps a player who waits at a shelf that takes nothing of what he carries: its sign shakes once, and the
// arrow at his feet leads him to where his goods belong.
class GoodsAdvice {
 public:
  explicit GoodsAdvice(MainPlayerController& player) : player_(player) {}

  // Besides, whoever has come no further for a while sees hop what his store waits for.
  engine::FrameTask WatchIdleness();

  void Enter(ResourceProcessor& station);
  void Leave(const ResourceProcessor& station);

 private:
  engine::FrameTask WaitAt(engine::Ref<Shelf> shelf);
  const ResourceProcessor* LeadWithGoods() const;  // to where they belong, if there is such a place
  void Help() const;
  engine::SceneObject* FindWhatIsNeeded() const;

  MainPlayerController& player_;
  engine::Ref<Shelf> at_;
  engine::TaskHandle task_;
};

}  // namespace game
