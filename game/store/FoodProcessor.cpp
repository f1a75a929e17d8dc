/*
 * Answers for a processor with fixed results. The actions have empty bodies, and each query
 * returns the empty value of its type, such as false, 0, null or an empty list, whatever item id
 * it is given.
 */
#include "game/store/FoodProcessor.h"

namespace game {

engine::FieldList<FoodProcessor> FoodProcessor::Fields() {
  return {};
}
void FoodProcessor::Init() {}
void FoodProcessor::FillFullProducedItem() {}
void FoodProcessor::RefreshStackValue(int) {}
bool FoodProcessor::IsConsumeType(int) const {
  return {};
}
// The list is empty, so a loop over the needed goods runs zero times.
std::vector<int> FoodProcessor::GetConsumeTypes() const {
  return {};
}
int FoodProcessor::GetConsumedItemNum(int) const {
  return {};
}
// GetLowInputWeight passes this number on unchanged, so it gives 0 as well.
int FoodProcessor::GetAvailableConsumeItemNum(int) const {
  return {};
}
bool FoodProcessor::IsItemFullConsumed(int) const {
  return {};
}
bool FoodProcessor::IsFullConsumed() const {
  return {};
}
// Null says that no slot was reserved, so a caller has to test the result before he puts an item
// there.
engine::SceneObject* FoodProcessor::ReturnFreeItemSlotPlace(int) {
  return {};
}
void FoodProcessor::AddConsumeObject(int, const engine::Ref<engine::SceneObject>&) {}
glm::vec3 FoodProcessor::GetWorkerPoint(int) const {
  return {};
}
void FoodProcessor::SetIsWorkerHandling(bool, int) {}
bool FoodProcessor::IsWorkerHandling(int) const {
  return {};
}
bool FoodProcessor::IsAllConsumeTypeHandling() const {
  return {};
}
int FoodProcessor::GetLeastConsumeTypeWithAvailableProducer() const {
  return {};
}
// The base weight has no influence, here or in ComputeHRProductionInputTaskWeight: a base of 5
// still gives 0.
float FoodProcessor::GetStallWeightForProduct(float) const {
  return {};
}
float FoodProcessor::ComputeHRProductionInputTaskWeight(int, float) const {
  return {};
}
void FoodProcessor::PlayResourceUiAnim(int, bool) {}
void FoodProcessor::OnCreated() {}
void FoodProcessor::StartProduce() {}
void FoodProcessor::OnReturnProducedObjects(int) {}
bool FoodProcessor::IsHandleWorkerConditionMet(bool) const {
  return {};
}
void FoodProcessor::OnEnterOverworld() {}

}  // namespace game
