#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <string>

#include "engine/base/Object.h"

namespace game {

class FoodProcessor;
class ResourceProcessor;
class Shelf;

enum class WorkerTaskKind { Stall = 0, ProductionInput = 1 };

// A job for hired workers: a station needs a good, and goes on needing it for as long as it stands.
class WorkerTask {
 public:
  static std::shared_ptr<WorkerTask> CreateStallTask(Shelf& shelf);
  static std::shared_ptr<WorkerTask> CreateProductionInputTask(FoodProcessor& processor, int consumeItemId);

  const std::string TaskId;  // "stall_1_2_10", by the node and the good
  const WorkerTaskKind Kind;
  const engine::Ref<ResourceProcessor> DropOffNode;  // who needs it
  const int ItemId;

  // Somebody could do it now: there is room for the good and somewhere to get it, and nobody brings it yet.
  bool IsValid() const;
  // How much it matters. The lowest number there is when it can't be done.
  float GetWeight() const;

  // How much more of the good is needed there, with what is on its way.
  int GetRemainingDemand() const;
  // The nearest station that has the good ready, other than `excluded`; none when there is none.
  ResourceProcessor* FindPickUpNode(const glm::vec3& position,
                                    const ResourceProcessor* excluded = nullptr) const;
  // Ordinary workers keep away from what a hired one brings.
  void SetIsWorkerHandling(bool isHandling) const;

 private:
  WorkerTask(std::string taskId, WorkerTaskKind kind, ResourceProcessor& dropOffNode, int itemId);
};

}  // namespace game
