#pragma once

#include <vector>

#include "game/store/goods/InHandItemsController.h"
#include "game/store/people/CharacterController.h"

namespace game {

class Shelf;

// Comes with all that a shelf can hold, fills it, and leaves. From then on it doesn't run empty for a while.
class RvOverstockWorker : public CharacterController {
 public:
  engine::Ref<InHandItemsController> inHandItemsController;

  static engine::FieldList<RvOverstockWorker> Fields();

  void FillInTargetShelf(int itemId);

  void OnCreated() override;
  void OnStart() override;

 private:
  void TakeInHand(const std::vector<engine::SceneObject*>& goods);
  engine::FrameTask Fill();
  void GoHome();
  void OnEnterOverworld();

  engine::Ref<Shelf> targetShelf;
  int itemId_ = -1;
};

}  // namespace game
