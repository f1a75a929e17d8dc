/*
 * Gives a worker who carries goods his dealings with a station: walking there, signing on and off,
 * and emptying his hands when the overworld is entered. `currentProcessor` ties the steps
 * together: the walk and the sign-on read it, the sign-off clears it, and each of them copes with
 * its being empty.
 */
#include "game/store/ResourceHandler.h"

#include "game/store/InHandItemsController.h"
#include "game/store/ProcessorsManager.h"
#include "game/store/ResourceProcesserHandler.h"
#include "game/store/ResourceProcessor.h"
#include "game/store/TrashBin.h"

namespace game {

engine::FieldList<ResourceHandler> ResourceHandler::Fields() {
  return WorkerController::Fields() + engine::Fields<&ResourceHandler::_inHandItemsController,
                                                     &ResourceHandler::resourceProcesserHandler>();
}

// Compares on the ground only; height does not count. (0, 5, 0) and (0, 0, 1) are 1 apart and so
// still near.
bool ResourceHandler::IsNear(const glm::vec3& place, const glm::vec3& other) {
  constexpr float kNear = 1;
  return glm::distance(glm::vec2(place.x, place.z), glm::vec2(other.x, other.z)) <= kNear;
}

void ResourceHandler::MoveCharcterToCurrentProcessor(int itemId, engine::Callback<> callback) {
  // With no station to go to, the callback still runs, so the caller's sequence goes on.
  if (!currentProcessor) return callback();
  const auto arrive = [this, callback = std::move(callback)] {
    // Tested again because the walk takes time and the station may have been dropped meanwhile.
    if (currentProcessor && currentProcessor->ProcessorType == ResourceProcessorType::ItemBox) {
      currentProcessor->PlayProduceAnimation(true);
    }
    callback();
  };
  const glm::vec3 place = currentProcessor->GetWorkerPoint(itemId);
  // Already there: the callback runs inside this call, before it returns.
  if (IsNear(place, Owner().Position())) return arrive();
  MoveCharacter(place, {}, InThisStep(arrive));
}

void ResourceHandler::AddWorkerToCurrentProcessor() {
  if (currentProcessor) currentProcessor->AddWorker(this);
}

void ResourceHandler::RemoveWorkerFromCurrentProcessor() {
  if (currentProcessor) currentProcessor->RemoveWorker(this);
  // Cleared last, since the line above still needs it. A second call then finds nothing to do.
  currentProcessor = {};
}

int ResourceHandler::GetAvailableConsumeNum(const ResourceProcessor* consumer, int itemId) {
  if (!consumer) return 0;
  // A shelf is asked for its room as a whole, so `itemId` plays no part there; other stations
  // answer for that one good.
  return consumer->ProcessorType == ResourceProcessorType::Shelf
             ? consumer->GetAvailableConsumeItemNum()
             : consumer->GetAvailableConsumeItemNum(itemId);
}

TrashBin* ResourceHandler::GetClosestTrashBin() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  // Null when there is no manager as well as when it finds no bin, so callers must test the
  // result.
  return stations ? stations->GetClosestTrashBin(Owner().Position()) : nullptr;
}

void ResourceHandler::ReturnItemsToPool() {
  _inHandItemsController->ReturnItemsToPool();
}

void ResourceHandler::OnEnterOverworld() {
  WorkerController::OnEnterOverworld();
  ReturnItemsToPool();
  resourceProcesserHandler->OnChangeMap();
}

}  // namespace game
