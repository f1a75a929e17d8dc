#pragma once

#include "framework/Singleton.h"

namespace game {

class FoodProcessor;
class Shelf;

// The jobs of the workers that the office has hired.
class HRTaskManager : public framework::Singleton<HRTaskManager> {
 public:
  void RegisterStallTask(Shelf& /*shelf*/) {}
  void RegisterProductionInputTasks(FoodProcessor& /*processor*/) {}
};

}  // namespace game
