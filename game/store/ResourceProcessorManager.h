#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/PerRun.h"
#include "game/store/ResourceProcessor.h"

namespace game {

// Stations by a good, in the order in which they joined.
class ResourceProcessorManager {
 public:
  using Processors = std::vector<engine::Ref<ResourceProcessor>>;

  int GetAvailableCount(int itemId) const { return static_cast<int>(GetAvailableList(itemId).size()); }
  // As it changes: not to be kept.
  const Processors& GetAvailableList(int itemId) const;

 protected:
  engine::OrderedMap<int, Processors> dataMap;
};

// Which stations have goods to hand out now, and what customers may ask for.
class ProducerManager : public ResourceProcessorManager {
 public:
  static ProducerManager& Instance() { return *instance; }

  void AddAvailable(ResourceProcessor& processor);
  void RemoveAvailable(ResourceProcessor& processor);

  void AddUnlockType(int itemId);
  void AddDrivingType(int itemId);
  // In the order in which they came.
  const std::vector<int>& AvailableResourceTypes() const { return availableResources; }
  const std::vector<int>& DrivingAvailableResourceTypes() const { return drivingAvailableResources; }

  void Clear();

 private:
  static inline engine::PerRun<ProducerManager> instance;

  std::vector<int> availableResources;
  std::vector<int> drivingAvailableResources;
};

// Which stations can take a good now.
class ConsumerManager : public ResourceProcessorManager {
 public:
  static ConsumerManager& Instance() { return *instance; }

  void AddAvailable(ResourceProcessor& processor, int consumeItemId);
  void RemoveAvailable(ResourceProcessor& processor, int consumeItemId);
  void Clear();

 private:
  static inline engine::PerRun<ConsumerManager> instance;
};

}  // namespace game
