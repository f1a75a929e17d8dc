#include "game/store/ProcessorsManager.h"

namespace game {

int ProcessorsManager::MaxWaitingTime(ResourceProcessorType) {
  return {};
}
void ProcessorsManager::Init() {}
void ProcessorsManager::AddCashRegister(CashRegister&) {}
void ProcessorsManager::AddFoodCounter(FoodCounter&) {}
Shelf* ProcessorsManager::GetActiveShelf(int) const {
  return {};
}
const ProcessorsManager::FoodProcessors& ProcessorsManager::GetActiveFoodProcessor(int) const {
  static const std::remove_cvref_t<const FoodProcessors&> none;
  return none;
}
const ProcessorsManager::FoodProcessors& ProcessorsManager::GetActiveFoodProcessorAsConsumer(int) const {
  static const std::remove_cvref_t<const FoodProcessors&> none;
  return none;
}
ProcessorsManager::FoodCounters ProcessorsManager::GetActiveFoodCounters(int) const {
  return {};
}
bool ProcessorsManager::HasActiveShelves() const {
  return {};
}
bool ProcessorsManager::HasActiveFoodProcessors() const {
  return {};
}
void ProcessorsManager::UpdateFoodProcessorsFilledStatus(FoodProcessorType, bool) {}
bool ProcessorsManager::IsFoodProcessorFilled(FoodProcessorType) const {
  return {};
}
FoodCounter* ProcessorsManager::ReturnClosestFoodCounterWithNoCashierSet(const glm::vec3&) const {
  return {};
}
FoodCounter* ProcessorsManager::ReturnClosestDriveThruWithNoCashierSet(const glm::vec3&) const {
  return {};
}
CashRegister* ProcessorsManager::ReturnClosestRegisteryWithNoCashierSet(const glm::vec3&) const {
  return {};
}
CashRegister* ProcessorsManager::ReturnClosestRegisteryToPoint(const glm::vec3&) const {
  return {};
}
CashRegister* ProcessorsManager::GetRegisterWithMostMoney() const {
  return {};
}
CashRegister* ProcessorsManager::GetRegisterWithMostCustomer() const {
  return {};
}
Shelf* ProcessorsManager::GetShelfWithLeastItem() const {
  return {};
}
FoodProcessor* ProcessorsManager::GetFoodProcessorWithLeastItem() const {
  return {};
}
void ProcessorsManager::OnDestroyed() {}

}  // namespace game
