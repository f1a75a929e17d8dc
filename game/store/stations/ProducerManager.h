#pragma once

#include "engine/base/PerRun.h"
#include "game/store/stations/ResourceProcessorManager.h"

namespace game {

// The stations that have goods to hand out now, and the goods that customers may ask for.
class ProducerManager : public ResourceProcessorManager {
 public:
  static ProducerManager& Instance() { return *instance; }

  void AddAvailable(ResourceProcessor& processor);
  void RemoveAvailable(ResourceProcessor& processor);

  void AddUnlockType(int itemId);
  void AddDrivingType(int itemId);
  // In the order in which they were unlocked.
  const std::vector<int>& AvailableResourceTypes() const { return availableResources; }
  const std::vector<int>& DrivingAvailableResourceTypes() const { return drivingAvailableResources; }

  void Clear();

 private:
  static inline engine::PerRun<ProducerManager> instance;

  std::vector<int> availableResources;
  std::vector<int> drivingAvailableResources;
};

}  // namespace game
