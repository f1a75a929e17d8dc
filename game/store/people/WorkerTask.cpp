/*
 * Answers whether a good can be brought to a station now, how much it matters and where to get it.
 * A task stores only its station, good and kind and asks the stations anew each time, so it can be
 * impossible now and possible later. GetWeight relies on IsValid, which in turn needs some demand
 * and a place to pick up.
 */
#include "game/store/people/WorkerTask.h"

#include <limits>

#include "engine/base/Text.h"
#include "game/stage/Nearest.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

constexpr float kBaseWeight = 1;

}  // namespace

WorkerTask::WorkerTask(std::string taskId, WorkerTaskKind kind, ResourceProcessor& dropOffNode, int itemId)
    : TaskId(std::move(taskId)), Kind(kind), DropOffNode(&dropOffNode), ItemId(itemId) {}

std::shared_ptr<WorkerTask> WorkerTask::CreateStallTask(Shelf& shelf) {
  const std::string id = engine::Format("stall_{0}_{1}", shelf.Key, shelf.ProduceItemId);
  // The constructor is private, so std::make_shared couldn't call it.
  return std::shared_ptr<WorkerTask>(new WorkerTask(id, WorkerTaskKind::Stall, shelf, shelf.ProduceItemId));
}

std::shared_ptr<WorkerTask> WorkerTask::CreateProductionInputTask(FoodProcessor& processor,
                                                                  int consumeItemId) {
  // The good is part of the name, so two inputs of one processor get different tasks.
  const std::string id = engine::Format("production_{0}_{1}", processor.Key, consumeItemId);
  return std::shared_ptr<WorkerTask>(
      new WorkerTask(id, WorkerTaskKind::ProductionInput, processor, consumeItemId));
}

int WorkerTask::GetRemainingDemand() const {
  return DropOffNode ? DropOffNode->GetAvailableConsumeItemNum(ItemId) : 0;
}

ResourceProcessor* WorkerTask::FindPickUpNode(const glm::vec3& position,
                                              const ResourceProcessor* excluded) const {
  // Height is left out: from (0, 0, 0) to (3, 2, 4) counts as 5, not about 5.4.
  const auto flat = [](const glm::vec3& place) { return glm::vec3(place.x, 0, place.z); };
  const auto hasItReady = [&](const ResourceProcessor& producer) {
    return &producer != excluded && producer.IsRunning() && !producer.IsWorkerHandling(ItemId) &&
           producer.HasGoods();
  };
  // What counts is where the worker would stand, not the middle of the station.
  const auto whereToGo = [&](const ResourceProcessor& producer) {
    return flat(producer.GetWorkerPoint(ItemId));
  };
  return FindNearest(ProducerManager::Instance().GetAvailableList(ItemId), flat(position), hasItReady,
                     whereToGo);
}

bool WorkerTask::IsValid() const {
  if (!DropOffNode || !DropOffNode->IsRunning() || DropOffNode->IsWorkerHandling(ItemId)) return false;
  // A processor with no room for products gets no more input, even if it could still take some.
  if (Kind == WorkerTaskKind::ProductionInput && DropOffNode->IsFullProduced()) return false;
  // Only whether there is a producer matters here, so the search may start from the station
  // itself.
  return !DropOffNode->IsFullConsumed() && GetRemainingDemand() > 0 &&
         FindPickUpNode(DropOffNode->Owner().Position());
}

float WorkerTask::GetWeight() const {
  // Below any real weight, negative ones included; min() would be a tiny positive number.
  if (!IsValid()) return std::numeric_limits<float>::lowest();
  // The casts hold because the two Create methods pair each kind with its type of station.
  return Kind == WorkerTaskKind::Stall
             ? static_cast<const Shelf&>(*DropOffNode).ComputeHRStallTaskWeight(kBaseWeight)
             : static_cast<const FoodProcessor&>(*DropOffNode)
                   .ComputeHRProductionInputTaskWeight(ItemId, kBaseWeight);
}

void WorkerTask::SetIsWorkerHandling(bool isHandling) const {
  // While this is set, IsValid is false for the task.
  if (DropOffNode) DropOffNode->SetIsWorkerHandling(isHandling, ItemId);
}

}  // namespace game
