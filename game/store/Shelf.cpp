/*
 * Gives the shelf's calls empty bodies and its queries default results: false, zero or null.
 * Goods, customers and saved state pass through without effect.
 */
#include "game/store/Shelf.h"

namespace game {

engine::FieldList<Shelf> Shelf::Fields() {
  return {};
}
void Shelf::Init() {}
bool Shelf::IsFullConsumed() const {
  return {};
}
// Null is the header's answer for no room, so a caller has to check it before placing anything.
engine::SceneObject* Shelf::ReturnFreeItemSlotPlace() {
  return {};
}
void Shelf::AddConsumeObject(const engine::Ref<engine::SceneObject>&) {}
void Shelf::OnWorkerFinishHandling() {}
// The callback isn't called. As predictProducedNum_ also stays 0, the room reported in the header
// equals maxProduceNum.
void Shelf::ReturnProducedObjectList(int, const ItemsCallback&) {}
void Shelf::FillFullProducedItem() {}
void Shelf::ActivateInfiniteSupply() {}
glm::vec3 Shelf::CustomerEntryPoint() const {
  return {};
}
bool Shelf::IsCustomerFull() const {
  return {};
}
void Shelf::AddCustomer(CustomerController&) {}
void Shelf::CustomerArrive(CustomerController&) {}
void Shelf::CustomerMoveForward() {}
float Shelf::GetUnfulfilledCustomerDemandWeight() const {
  return {};
}
float Shelf::ComputeHRStallTaskWeight(float) const {
  return {};
}
void Shelf::PlayAreaAnim(bool) {}
void Shelf::OnPlayerIn() {}
void Shelf::OnPlayerOut() {}
void Shelf::OnCreated() {}
void Shelf::OnStart() {}
void Shelf::OnDestroyed() {}
void Shelf::SetMaxNum() {}
void Shelf::SaveTotalCurrentProducedObjects() {}
void Shelf::LoadLastProducedObjects() {}
void Shelf::OnReturnProducedObjects(int) {}
bool Shelf::IsHandleWorkerConditionMet(bool) const {
  return {};
}
void Shelf::OnEnterOverworld() {}

}  // namespace game
