#pragma once

#include "engine/base/PerRun.h"
#include "game/store/stations/ResourceProcessorManager.h"

namespace game {

// The stations that can take a good now.
class ConsumerManager : public ResourceProcessorManager {
 public:
  static ConsumerManager& Instance() { return *instance; }

  void AddAvailable(ResourceProcessor& processor, int consumeItemId);
  void RemoveAvailable(ResourceProcessor& processor, int consumeItemId);
  void Clear() { dataMap.clear(); }

 private:
  static inline engine::PerRun<ConsumerManager> instance;
};

}  // namespace game
