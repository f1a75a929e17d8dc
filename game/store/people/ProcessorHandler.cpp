#include "game/store/people/ProcessorHandler.h"

#include "game/store/building/InGameDataManager.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<ProcessorHandler> registeredProcessorHandler;
const engine::Registered<ProcessorOnlyHandler> registeredOnly;

int UseOf(const FoodProcessor& machine, int itemId) {
  if (machine.IsUrgentlyNeeded(itemId)) return 2;
  return machine.GetConsumedItemNum(itemId) == 0 ? 1 : 0;
}

}  // namespace

const std::vector<int>* ProcessorHandler::GetCatalogueTypes() const {
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  if (catalogue && workerType == WorkerType::Farmer) return &catalogue->GetFarmerTargetTypes();
  if (catalogue && workerType == WorkerType::Baker) return &catalogue->GetChefTargetTypes();
  return nullptr;
}

ProcessorHandler::Target ProcessorHandler::ChooseTarget() const {
  const Target machine = FindTargetFoodProcessorWithTargetType();
  return machine.processor ? machine : FindTargetShelf();
}

// Of the machines that lack something which he could bring, the one that has made least. Those that keep
// customers waiting come first, then those that stand still without it.
ProcessorHandler::Target ProcessorHandler::FindTargetFoodProcessorWithTargetType() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  Target best;
  std::pair<int, int> bestUse;
  if (!stations) return best;
  for (const int product : targetProduceTypes) {
    for (const auto& machine : stations->GetActiveFoodProcessor(product)) {
      if (!machine || !machine->Owner().IsActive() || machine->IsAllConsumeTypeHandling()) continue;
      if (stations->IsFoodProcessorFilled(machine->FoodProcessorType())) continue;
      const int itemId = machine->GetLeastConsumeTypeWithAvailableProducer();
      if (itemId == -1) continue;
      const std::pair use(UseOf(*machine, itemId), -machine->ProducedItemNum());
      if (best.processor && use <= bestUse) continue;
      best = {machine.Get(), itemId};
      bestUse = use;
    }
  }
  return best;
}

}  // namespace game
