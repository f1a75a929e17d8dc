#pragma once

#include "game/tables/Columns.h"
#include "game/terms/FoodProcessorType.h"
#include "game/terms/UpgradeCategory.h"
#include "game/terms/WorkerType.h"

namespace game {

class FoodProcessor;
class ResourceHandler;

// Who carries nothing, what holds nothing and what never gets done stops the store.
constexpr Limits kStackValues{.least = 1, .most = 1000, .inList = 3};
constexpr Limits kSpeedValues{.least = 0.01, .most = 100, .inList = 1};

// The levels of a station, of a worker or of the player: what each holds or carries and how fast it is, from
// level 0 on, and what the next one costs. Below 0, a price is a video to watch. Lists are empty where there
// is nothing to improve.
struct MapUpgradeConfigData {
  std::string nameKey;
  std::string nodeKey = "-";
  std::vector<int> stackRequires;
  std::vector<int> stackValues;
  std::vector<int> speedRequires;
  std::vector<float> speedValues;
  UpgradeCategory Category = UpgradeCategory::Player;
  // One column for both; the category says which of them it means.
  game::FoodProcessorType FoodProcessorType = game::FoodProcessorType::AppleJuiceBlender;
  game::WorkerType WorkerType = game::WorkerType::Shelver;

  static ColumnList<MapUpgradeConfigData> Columns();

  // The one in the store; none while it isn't there.
  ResourceHandler* TargetWorkerResourceHandler() const;
  FoodProcessor* TargetFoodProcess() const;

  // The steps that there are to buy.
  int UpgradeNum() const { return static_cast<int>(stackRequires.size() + speedRequires.size()); }
  // Beyond the last level that of the last one.
  int GetStackValue(int level) const;
  float GetSpeedValue(int level) const;
  // At the level that the player has bought for the node.
  int GetStackValue(const std::string& node) const;
  float GetSpeedValue(const std::string& node) const;
  bool IsMaxLevel() const;
};

}  // namespace game
