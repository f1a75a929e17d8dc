#include "game/growth/AnimalMachineConfigTable.h"

#include <algorithm>

#include "game/growth/GrowthEvents.h"
#include "game/growth/InStore.h"
#include "game/growth/MapUpgradeConfigData.h"
#include "game/save/SaveDataManager.h"

namespace game {
namespace {

template <class T>
T At(const std::vector<T>& values, int level, T none) {
  return values.empty() ? none : values[std::min<size_t>(level, values.size() - 1)];
}

}  // namespace

ColumnList<AnimalMachineData> AnimalMachineData::Columns() {
  return {{"Store", &AnimalMachineData::store_},
          {"Key", &AnimalMachineData::ReadKey},
          {"NameKey", &AnimalMachineData::nameKey_},
          {"UpgradePrice", &AnimalMachineData::upgradePrice_, kLevelPrices},
          {"Category", &AnimalMachineData::category_, Named()},
          {"Type", &AnimalMachineData::foodProcessorType_, AtLeast(0)},
          {"StackValue", &AnimalMachineData::stackValue_, kStackValues},
          {"SpeedValue", &AnimalMachineData::speedValue_, kSpeedValues}};
}

void AnimalMachineData::ReadKey(const framework::FlightRowData& row, std::string_view column,
                                AnimalMachineData& data) {
  data.id_ = engine::Format("{0}_{1}", data.store_, row.GetValue(column, 0));
  RequireNode(data.id_);
}

int AnimalMachineData::GetGemUpgradePrice() const {
  return (CurrentLevel() + 2) / 2;
}
int AnimalMachineData::CurrentLevel() const {
  return SaveDataManager::Instance().GetNodeLevel(id_);
}
void AnimalMachineData::Upgrade() {
  SaveDataManager::Instance().UpgradeNodeLevel(id_);
}

int AnimalMachineData::StackLevel() const {
  return std::clamp((CurrentLevel() + 1) / 2, 0, static_cast<int>(stackValue_.size()));
}
int AnimalMachineData::SpeedLevel() const {
  return std::clamp(CurrentLevel() / 2, 0, static_cast<int>(speedValue_.size()));
}
int AnimalMachineData::StackValue() const {
  return At(stackValue_, StackLevel(), 0);
}
float AnimalMachineData::SpeedValue() const {
  return At(speedValue_, SpeedLevel(), 1.0f);
}

FoodProcessor* AnimalMachineData::TargetFoodProcess() const {
  return InStore<FoodProcessor>::Find(id_);
}

void AnimalMachineConfigTable::Add(Row row) {
  dataMap_[row->ID()] = row;
  RowTable::Add(std::move(row));
}

void AnimalMachineConfigTable::OnParsed() {
  isInit_ = true;
  framework::EventCenter::PostEvent<OnAnimalMachineConfigInitEvent>();
}

bool AnimalMachineConfigTable::IsUsedIn(MapName map) {
  return map == MapName::Map1_FarmersMarket || map == MapName::Map2_Bakery ||
         map == MapName::Map3_ClothingShop;
}

std::optional<std::vector<AnimalMachineConfigTable::Row>> AnimalMachineConfigTable::GetAnimalDataList(
    MapName map) const {
  return GetList(map, UpgradeCategory::Animal);
}
std::optional<std::vector<AnimalMachineConfigTable::Row>> AnimalMachineConfigTable::GetMachineDataList(
    MapName map) const {
  return GetList(map, UpgradeCategory::Machine);
}

std::optional<std::vector<AnimalMachineConfigTable::Row>> AnimalMachineConfigTable::GetList(
    MapName map, UpgradeCategory category) const {
  std::optional<std::vector<Row>> list;
  for (const Row& row : DataList()) {
    if (row->Map() != map) continue;
    if (!list) list.emplace();
    if (row->Category() == category) list->push_back(row);
  }
  return list;
}

AnimalMachineConfigTable::Row AnimalMachineConfigTable::TryGetData(const std::string& nodeKey) const {
  const Row* row = dataMap_.Find(nodeKey);
  return row ? *row : nullptr;
}

}  // namespace game
