/*
 * Chooses the next target for workers who supply machines first and shelves second. The goods they
 * see to come from the catalogue for farmers and bakers and from the content for others;
 * RoutineWorker then does the walking and carrying.
 */
#include "game/store/people/ProcessorHandler.h"

#include "game/store/building/InGameDataManager.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<ProcessorHandler> registeredProcessorHandler;
const engine::Registered<ProcessorOnlyHandler> registeredOnly;

}  // namespace

const std::vector<int>* ProcessorHandler::GetCatalogueTypes() const {
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  if (catalogue && workerType == WorkerType::Farmer) return &catalogue->GetFarmerTargetTypes();
  if (catalogue && workerType == WorkerType::Baker) return &catalogue->GetChefTargetTypes();
  // With null, RoutineWorker::Init leaves the goods as the content has set them.
  return nullptr;
}

ProcessorHandler::Target ProcessorHandler::ChooseTarget() const {
  const Target machine = FindTargetFoodProcessorWithTargetType();
  return machine.processor ? machine : FindTargetShelf();
}

// Of the machines that lack something which he could bring, the one that has made least.
ProcessorHandler::Target ProcessorHandler::FindTargetFoodProcessorWithTargetType() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  Target emptiest;
  if (!stations) return emptiest;
  for (const int product : targetProduceTypes) {
    for (const auto& machine : stations->GetActiveFoodProcessor(product)) {
      // RoutineWorker drops the worker's own claim before he chooses, so what counts as handled
      // here is the work of others.
      if (!machine || !machine->Owner().IsActive() || machine->IsAllConsumeTypeHandling()) continue;
      if (stations->IsFoodProcessorFilled(machine->FoodProcessorType())) continue;
      const int itemId = machine->GetLeastConsumeTypeWithAvailableProducer();
      if (itemId == -1) continue;
      // Of equals the first one found stays, so goods listed earlier win: with 2, 0 and 0 made,
      // the second machine is chosen.
      if (emptiest.processor && machine->ProducedItemNum() >= emptiest.processor->ProducedItemNum()) continue;
      emptiest = {machine.Get(), itemId};
    }
  }
  return emptiest;
}

}  // namespace game
