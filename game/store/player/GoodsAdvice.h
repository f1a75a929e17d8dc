#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

class ErrandList;
class MainPlayerController;
class ResourceProcessor;

// Helps a player who waits for nothing, because a shelf takes none of what he carries, or because he came to
// fetch something with full hands: a sign tells him so, and he is led to where his goods belong.
class GoodsAdvice {
 public:
  GoodsAdvice(MainPlayerController& player, const ErrandList& errands) : player_(player), errands_(errands) {}

  // A station may have several fields, one for each of its goods: he leaves one while he stands on the next.
  void Enter(ResourceProcessor& station, int itemId);
  void Leave(const ResourceProcessor& station, int itemId);

 private:
  engine::FrameTask WaitAt(engine::Ref<ResourceProcessor> station, bool hadFullHands);
  bool TellWhatIsWrong(ResourceProcessor& station, bool hadFullHands) const;
  engine::SceneObject* FindWhereGoodsBelong(const ResourceProcessor& station) const;

  MainPlayerController& player_;
  const ErrandList& errands_;
  engine::Ref<ResourceProcessor> at_;
  int field_ = 0;
  engine::TaskHandle task_;
};

}  // namespace game
