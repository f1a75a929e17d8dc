#include "game/store/goods/InHandItemsController.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "framework/BvDebug.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/store/goods/CapacityReminder.h"
#include "game/store/goods/ItemStock.h"
#include "game/terms/WeakDevice.h"

namespace game {

using framework::BvDebug;

namespace {

const engine::Registered<InHandItemsController> registeredInHandItemsController;
engine::PerRun<engine::Ref<InHandItemsController>> petStack;

void ReturnToPool(const InHandItemsController::Items& items) {
  for (const InHandItem& item : items) {
    if (item.ItemObject) ItemStock::ReturnToPool(item.ItemId, *item.ItemObject);
  }
}

}  // namespace

engine::FieldList<InHandItemsController> InHandItemsController::Fields() {
  using C = InHandItemsController;
  return engine::Fields<&C::_type, &C::capacity, &C::_animationController, &C::petAnimationController,
                        &C::startTransform, &C::posIncrement, &C::fixedPos, &C::tray, &C::reminderRef>();
}

InHandItemsController* InHandItemsController::OfPet() {
  return petStack->Get();
}

void InHandItemsController::OnCreated() {
  inHandItemList.SetPlaces(startTransform, posIncrement, fixedPos);
  if (_type == CharacterType::Pet) *petStack = this;
  if (IsMainCharacter() && reminderRef) LoadReminder();
}

void InHandItemsController::OnSeen() {
  const double now = engine::Time::Now();
  const auto seconds = static_cast<float>(now - std::exchange(lastSway_, now));
  if (InHandItemNum() == 0 || WeakDevice::Is()) return;
  const bool wasStill = sway_.IsStill();
  sway_.Step(Owner(), seconds);
  if (!wasStill || !sway_.IsStill()) inHandItemList.RefreshItemPlacement(sway_);
}

// ---- how much

void InHandItemsController::SetInHandCapacity(int amount) {
  if (amount < 0) {
    engine::Log::Error("InHandItemsController.SetInHandCapacity: Error! amount=" + std::to_string(amount));
    return;
  }
  capacity = amount;
  PlaceReminder();
  CheckReminder();
}

int InHandItemsController::GetFreeSlotNum() const {
  return std::max(capacity - InHandItemNum(), 0);  // when a boost ends, he may have more than fits
}

int InHandItemsController::GetFirstItemType() const {
  return InHandItemNum() > 0 ? inHandItemList.ItemList().front().ItemId : -1;
}

int InHandItemsController::GetLastItemType() const {
  return InHandItemNum() > 0 ? inHandItemList.ItemList().back().ItemId : -1;
}

std::vector<int> InHandItemsController::ItemTypes() const {
  std::vector<int> types;
  for (const InHandItem& item : inHandItemList.ItemList() | std::views::reverse) {
    if (std::ranges::find(types, item.ItemId) == types.end()) types.push_back(item.ItemId);
  }
  return types;
}

// ---- in

InHandItemsController::ItemPosDetail InHandItemsController::SetItemInHand(engine::SceneObject& object,
                                                                          int id) {
  if (InHandItemNum() + 1 > capacity) {
    BvDebug::LogErrorFormat("InHandItemsController",
                            "inHandItemNum > _capacity! inHandItemNum={0},_capacity={1}", InHandItemNum() + 1,
                            capacity);
  }
  const glm::vec3 slot = inHandItemList.AddItem(id, object);
  EnableHoldingItem(true);
  return {.Parent = &Owner(), .Position = slot};
}

void InHandItemsController::OnAddItem() {
  sway_.Land();
  CheckReminder();
}

// ---- out

void InHandItemsController::OnItemsTaken() {
  RefreshItemPlacement();
  EnableHoldingItem(InHandItemNum() > 0);
  CheckReminder();
}

InHandItemsController::Objects InHandItemsController::ReturnItemObjectsByTypeFromHand(int id, int itemNum) {
  Objects taken = inHandItemList.ReturnItemObjectsByType(id, itemNum);
  if (!taken.empty()) OnItemsTaken();
  return taken;
}

InHandItemsController::Items InHandItemsController::ReturnItemsToTrashBin() {
  Items taken = inHandItemList.ReturnAllItems();
  OnItemsTaken();
  return taken;
}

InHandItemsController::Items InHandItemsController::TakeItemsForTrashBinExcept(int keepItemId) {
  Items taken = inHandItemList.TakeItemsExcept(keepItemId);
  if (!taken.empty()) OnItemsTaken();
  return taken;
}

void InHandItemsController::ReturnItemsToPoolExcept(int keepItemId) {
  ReturnToPool(TakeItemsForTrashBinExcept(keepItemId));
}

void InHandItemsController::ReturnItemsToPool() {
  ReturnToPool(ReturnItemsToTrashBin());
}

void InHandItemsController::ResetItems() {
  ReturnItemsToTrashBin();
}

// ---- looks

void InHandItemsController::RefreshItemPlacement() {
  inHandItemList.RefreshItemPlacement(sway_);
}

void InHandItemsController::UpdateAnimation() {
  if (_animationController) _animationController->EnableHoldingItem(InHandItemNum() > 0);
}

void InHandItemsController::EnableHoldingItem(bool enable) {
  if (_animationController) _animationController->EnableHoldingItem(enable);
  if (petAnimationController) petAnimationController->EnableHoldingItem(enable);
  if (tray) tray->SetActive(enable);
}

void InHandItemsController::SetAnimationController(engine::Ref<ICarryingPose> controller) {
  _animationController = std::move(controller);
}

void InHandItemsController::LoadReminder() {
  AddressableLoadManager::Instance().LoadSceneObject(reminderRef,
                                                     {this, [this](const engine::Template& sign) {
                                                        engine::SceneObject& copy = sign->Copy(&Owner());
                                                        reminder = copy.Find<CapacityReminder>();
                                                        if (!reminder) copy.Destroy();
                                                        PlaceReminder();
                                                        CheckReminder();
                                                      }});
}

void InHandItemsController::PlaceReminder() {
  if (!reminder) return;
  const glm::vec3 start = startTransform ? startTransform->LocalPosition() : glm::vec3(0);
  reminder->SetInHandMaxReminderPosition(start + posIncrement * static_cast<float>(capacity) +
                                         glm::vec3(0, 1, 0));
}

void InHandItemsController::CheckReminder() {
  if (!reminder) return;
  const bool isFull = !HasSlotAvailableForResourceItem();
  if (reminder->CheckReminderVisible() != isFull) reminder->SetReminderVisible(isFull);
}

void InHandItemsController::RemindAgain() {
  if (reminder) reminder->SetReminderVisible(false);
  CheckReminder();
}

}  // namespace game
