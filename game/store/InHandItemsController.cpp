/*
 * Keeps a carrier's capacity and answers questions about his hands. The free slots equal the whole
 * capacity, the first and last item types are -1, and what is taken out comes back as empty lists.
 * SetInHandCapacity is the one method here that changes a field.
 */
#include "game/store/InHandItemsController.h"

#include "game/ui/CapacityReminder.h"

namespace game {

namespace {
const engine::Registered<InHandItemsController> registered;
}
engine::FieldList<InHandItemsController> InHandItemsController::Fields() {
  using C = InHandItemsController;
  return engine::Fields<&C::_type, &C::capacity, &C::_animationController, &C::petAnimationController,
                        &C::startTransform, &C::posIncrement, &C::fixedPos, &C::reminderRef>();
}
InHandItemsController* InHandItemsController::OfPet() {
  // Callers have to be ready for null here.
  return nullptr;
}
void InHandItemsController::SetInHandCapacity(int amount) {
  // Stored as it comes, without a limit: after 5 is set, GetFreeSlotNum gives 5.
  capacity = amount;
}
int InHandItemsController::GetFreeSlotNum() const {
  return capacity;
}
int InHandItemsController::GetFirstItemType() const {
  // The same -1 that a fresh InHandItem has as its id, so it stands for no item.
  return -1;
}
int InHandItemsController::GetLastItemType() const {
  return -1;
}
InHandItemsController::ItemPosDetail InHandItemsController::SetItemInHand(engine::SceneObject&, int) {
  return {};
}
void InHandItemsController::OnAddItem() {}
InHandItemsController::Objects InHandItemsController::ReturnItemObjectsByTypeFromHand(int, int) {
  return {};
}
InHandItemsController::Items InHandItemsController::ReturnItemsToTrashBin() {
  return {};
}
InHandItemsController::Items InHandItemsController::TakeItemsForTrashBinExcept(int) {
  return {};
}
void InHandItemsController::ReturnItemsToPoolExcept(int) {}
void InHandItemsController::ReturnItemsToPool() {}
void InHandItemsController::ResetItems() {}
void InHandItemsController::RefreshItemPlacement() {}
void InHandItemsController::UpdateAnimation() {}
void InHandItemsController::EnableHoldingItem(bool) {}
void InHandItemsController::SetAnimationController(engine::Ref<ICarryingPose>) {}
void InHandItemsController::CheckReminder() {}
void InHandItemsController::OnCreated() {}
void InHandItemsController::OnDestroyed() {}

}  // namespace game
