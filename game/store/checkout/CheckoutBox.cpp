/*
 * Opens and closes a box's lid and flies goods into it, each to a place chosen by how many of the
 * same kind went in before. Enabling the box opens the lid, and PlayCloseBoxAnim closes it through
 * the same SetOpen. The counts last until Reset, so a box that is used again needs that call
 * before the next goods.
 */
#include "game/store/checkout/CheckoutBox.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/stage/ResourceItemManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/people/CustomerController.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<CheckoutBox> registeredCheckoutBox;

}  // namespace

engine::FieldList<CheckoutBox> CheckoutBox::Fields() {
  using B = CheckoutBox;
  return engine::Fields<&B::_animator, &B::boxCovers, &B::boxCoverOpenAngles, &B::boxCoverCloseAngles>();
}

void CheckoutBox::OnCreated() {
  using framework::EventCenter;
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CheckoutBox::StopAllTasks>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &CheckoutBox::StopAllTasks>(this);
  // SetOpen asks the same WeakDevice::Is() and then turns the covers itself, so it doesn't touch
  // the animator that is destroyed here.
  if (WeakDevice::Is() && _animator) engine::SceneObject::Destroy(*_animator);
}

void CheckoutBox::OnEnabled() {
  SetOpen(true);
}

void CheckoutBox::PlayCloseBoxAnim() {
  SetOpen(false);
}

void CheckoutBox::SetOpen(bool isOpen) {
  if (!WeakDevice::Is()) {
    if (_animator) _animator->SetBool("isOpen", isOpen);
    return;
  }
  const std::vector<glm::vec3>& angles = isOpen ? boxCoverOpenAngles : boxCoverCloseAngles;
  // The shorter list decides: with four covers and three angles, the fourth cover stays as it is.
  for (size_t i = 0; i < std::min(boxCovers.size(), angles.size()); ++i) {
    if (boxCovers[i]) boxCovers[i]->SetLocalAngles(angles[i]);
  }
}

void CheckoutBox::MoveCustomerItemToInsideBox(const CustomerController& customer, int itemId,
                                              engine::SceneObject& item) {
  const ResourceItemManager* goods = ResourceItemManager::Instance();
  ResourceItemTransformer* transformer = customer.ResourceItemTransformerHandle();
  if (!goods || !transformer) return;
  // An id not seen yet starts at 0, so two goods of one kind get the places 0 and 1, and another
  // kind starts at 0 again.
  const auto place = goods->GetResourcePlacementInBox(itemId, inBoxItemNum[itemId]++);
  StartTask(transformer->MoveResourceItemToContainer(&item, &Owner(), place.position, place.angles,
                                                     place.scale, {}));
}

}  // namespace game
