#pragma once

#include "engine/walk/Area.h"
#include "game/stage/MonoInstance.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/PetAnimationController.h"

namespace game {

class MainPlayerController;

// Runs after the player, and carries what he has no hand free for.
class Pet : public MonoInstance<Pet> {
 public:
  // ---- set in the content
  int id = 0;
  engine::Ref<PetAnimationController> animationController;
  engine::Ref<engine::Area> stopTrigger;  // three circles around it
  engine::Ref<engine::Area> followByWalkingTrigger;
  engine::Ref<engine::Area> followByRunningTrigger;
  engine::Ref<InHandItemsController> inHandItemsController;

  static engine::FieldList<Pet> Fields();

  int Id() const { return id; }
  static int StackAmount();

  // ---- what it carries
  int FreeSlotNum() const { return inHandItemsController->GetFreeSlotNum(); }
  int ItemNum() const { return inHandItemsController->InHandItemNum(); }
  int GetItemNumById(int itemId) const { return inHandItemsController->GetItemNumById(itemId); }
  void RefreshItemPlacement() { inHandItemsController->RefreshItemPlacement(); }
  InHandItemsController::ItemPosDetail SetItem(engine::SceneObject& object, int itemId) {
    return inHandItemsController->SetItemInHand(object, itemId);
  }
  InHandItemsController::Objects GetItemByType(int itemId, int requestNum) {
    return inHandItemsController->ReturnItemObjectsByTypeFromHand(itemId, requestNum);
  }
  InHandItemsController::Items ReturnItemsToTrashBin() {
    return inHandItemsController->ReturnItemsToTrashBin();
  }

  // ---- somebody came into one of the circles, or left it
  void CheckIfStop(const engine::Body& other);
  void CheckIfFollowByWalking(const engine::Body& other);
  void CheckIfFollowByRunning(const engine::Body& other);

  void DestroyPet();

  void OnCreated() override;
  void OnStart() override;

 private:
  using PetMoveState = PetAnimationController::PetMoveState;

  void SetData();
  bool IsFollowed(const engine::Body& other) const;
  void FollowPlayer(PetMoveState state, float baseSpeed);
  engine::FrameTask Follow();
  void Stop();
  float Pace(float distance) const;
  void ShowPace();
  void PostMoveState(bool isMoving) const;
  void OnEnterOverWorld();

  engine::Ref<MainPlayerController> player;
  engine::TaskHandle followFrameTask;
  float speed = 0;
  float pace_ = 0;                 // units a second
  bool keepsPlayersPace_ = false;  // it has caught up with him, and he goes on
  bool isEnteringOverworld = false;
};

}  // namespace game
