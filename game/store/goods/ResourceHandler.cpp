#include "game/store/goods/ResourceHandler.h"

#include <algorithm>

#include "engine/walk/Footprint.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/people/PlaceBesidePlayer.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/TrashBin.h"

namespace game {

engine::FieldList<ResourceHandler> ResourceHandler::Fields() {
  return WorkerController::Fields() + engine::Fields<&ResourceHandler::_inHandItemsController,
                                                     &ResourceHandler::resourceProcesserHandler>();
}

void ResourceHandler::OnCreated() {
  WorkerController::OnCreated();
  if (!_inHandItemsController) _inHandItemsController = Owner().FindBelow<InHandItemsController>(true);
  if (!resourceProcesserHandler) resourceProcesserHandler = Find<ResourceProcesserHandler>();
}

bool ResourceHandler::IsNear(const glm::vec3& place, const glm::vec3& other) {
  constexpr float kNear = 1;
  return engine::DistanceOnGround(place, other) <= kNear;
}

void ResourceHandler::MoveCharcterToCurrentProcessor(int itemId, engine::Callback<> callback) {
  if (!currentProcessor) return callback();
  const auto arrive = [this, callback = std::move(callback)] {
    if (currentProcessor) {
      StandAtCurrentProcessor();
      currentProcessor->Open(true);
    }
    callback();
  };
  glm::vec3 place = currentProcessor->GetWorkerPoint(itemId);
  if (IsTakenByPlayer(place)) place = FindPlaceBesidePlayer(Owner().Position());
  if (IsNear(place, Owner().Position())) return arrive();
  MoveCharacter(place, {}, InThisStep(arrive));
}

void ResourceHandler::StandAtCurrentProcessor() {
  EnableNavAgent(true);  // others stop behind him
  const glm::vec3 way = currentProcessor->Owner().Position() - Owner().Position();
  TurnTo(glm::angleAxis(std::atan2(way.x, way.z), glm::vec3(0, 1, 0)));
  StopTask(stepAside_);
  StartTask(stepAside_, StepAside());
}

engine::FrameTask ResourceHandler::StepAside() {
  co_await engine::Seconds(kSecondsBetweenSteps);
  co_await engine::Until([this] { return IsTakenByPlayer(Owner().Position()); });
  stepAside_ = {};  // the walk would stop it
  MoveCharacter(FindPlaceBesidePlayer(Owner().Position()), {}, {this, [this] {
                                                                  if (currentProcessor)
                                                                    StandAtCurrentProcessor();
                                                                }});
}

void ResourceHandler::EnableMoving(bool isEnable) {
  if (isEnable) StopTask(stepAside_);
  WorkerController::EnableMoving(isEnable);
}

void ResourceHandler::HandOver(ResourceProcessor& station, int requestNum, int itemId,
                               engine::Callback<> callback) {
  const auto reach = [this, before = _inHandItemsController->InHandItemNum(),
                      callback = std::move(callback)] {
    const bool hasChanged = _inHandItemsController->InHandItemNum() != before;
    if (hasChanged && _animationController) _animationController->PickUp();
    callback();
  };
  resourceProcesserHandler->HandleResourceProcessorItem(station, requestNum, itemId, {this, reach});
}

int ResourceHandler::CountFor(const ResourceProcessor& station, int itemId) const {
  if (!IsBringing(itemId, station)) return 0;
  const bool hasSetOff = currentProcessor.Get() == &station;
  return _inHandItemsController->GetItemNumById(itemId) +
         (hasSetOff ? 0 : _inHandItemsController->GetFreeSlotNum());
}

int ResourceHandler::CountToTake() const {
  const int num = _inHandItemsController->GetFreeSlotNum();
  const int comesFor = currentProcessor ? MainPlayerController::CountComingFor(*currentProcessor) : 0;
  return comesFor == 0 ? num : std::clamp(currentProcessor->ProducedItemNum() - comesFor, 0, num);
}

void ResourceHandler::AddWorkerToCurrentProcessor() {
  if (currentProcessor) currentProcessor->AddWorker(this);
}

void ResourceHandler::RemoveWorkerFromCurrentProcessor() {
  if (currentProcessor) currentProcessor->RemoveWorker(this);
  currentProcessor = {};
}

void ResourceHandler::MoveToTrashBin(engine::Callback<> callback) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const engine::Ref<TrashBin> bin = stations ? stations->GetClosestTrashBin(Owner().Position()) : nullptr;
  currentProcessor = bin;
  if (!bin) _inHandItemsController->ReturnItemsToPool();
  MoveCharcterToCurrentProcessor(bin ? bin->ProduceItemId : -1, std::move(callback));
}

void ResourceHandler::OnEnterOverworld() {
  WorkerController::OnEnterOverworld();
  _inHandItemsController->ReturnItemsToPool();
  resourceProcesserHandler->OnChangeMap();
}

}  // namespace game
