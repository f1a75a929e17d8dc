#pragma once

#include <optional>

#include "game/tables/RowTable.h"
#include "game/terms/FoodProcessorType.h"
#include "game/terms/UpgradeCategory.h"

namespace game {

class FoodProcessor;
enum class MapName : int;

// An animal or a machine, and what its levels cost and give: every odd one a larger stack, every even one
// more speed.
class AnimalMachineData {
 public:
  static ColumnList<AnimalMachineData> Columns();

  // The node that it stands on.
  const std::string& ID() const { return id_; }
  MapName Map() const { return static_cast<MapName>(store_ - 1); }
  const std::string& NameKey() const { return nameKey_; }
  UpgradeCategory Category() const { return category_; }
  game::FoodProcessorType FoodProcessorType() const { return foodProcessorType_; }
  // In money, a level each.
  const std::vector<int>& UpgradePrice() const { return upgradePrice_; }
  int GetGemUpgradePrice() const;

  int TotalLevel() const { return static_cast<int>(upgradePrice_.size()); }
  int CurrentLevel() const;
  bool IsMaxLevel() const { return CurrentLevel() >= TotalLevel(); }
  void Upgrade();

  int StackLevel() const;
  int SpeedLevel() const;
  int StackValue() const;
  float SpeedValue() const;

  // The one in the store; none while it isn't there.
  FoodProcessor* TargetFoodProcess() const;

 private:
  static void ReadKey(const framework::FlightRowData& row, std::string_view column, AnimalMachineData& data);

  int store_ = 1;
  std::string id_;
  std::string nameKey_;
  std::vector<int> upgradePrice_;
  UpgradeCategory category_ = UpgradeCategory::Animal;
  game::FoodProcessorType foodProcessorType_ = FoodProcessorType::AppleJuiceBlender;
  std::vector<int> stackValue_;
  std::vector<float> speedValue_;
};

// The animals and machines of all stores. Posts OnAnimalMachineConfigInitEvent whenever it was read.
class AnimalMachineConfigTable : public RowTable<AnimalMachineConfigTable, AnimalMachineData> {
 public:
  static constexpr std::string_view NAME = FlightTable::AnimalMachineConfig;

  // Stores whose animals and machines have one counter of levels each.
  static bool IsUsedIn(MapName map);
  bool IsInit() const { return isInit_; }
  // None for a store that has neither.
  std::optional<std::vector<Row>> GetAnimalDataList(MapName map) const;
  std::optional<std::vector<Row>> GetMachineDataList(MapName map) const;
  // None when no animal or machine ever stood there: one that an update takes away is still found.
  Row TryGetData(const std::string& nodeKey) const;

 protected:
  void Add(Row row) override;
  void OnParsed() override;

 private:
  std::optional<std::vector<Row>> GetList(MapName map, UpgradeCategory category) const;

  engine::OrderedMap<std::string, Row> dataMap_;
  bool isInit_ = false;
};

}  // namespace game
