#include "game/growth/MapUpgradeConfigData.h"

#include <algorithm>

#include "game/growth/GrowthProperties.h"
#include "game/growth/InStore.h"
#include "game/save/StateProperties.h"

namespace game {
namespace {

template <class T>
T At(const std::vector<T>& values, int level, T beforeAll) {
  return level < 0 || values.empty() ? beforeAll : values[std::min<size_t>(level, values.size() - 1)];
}

template <class T>
bool IsLast(const std::vector<T>& values, int level) {
  return level >= static_cast<int>(values.size()) - 1;
}

// Without prices nobody looks at the values, whatever stands there.
template <auto Prices, auto Values, Limits Allowed>
void ReadValues(const framework::FlightRowData& row, std::string_view column, MapUpgradeConfigData& data) {
  if ((data.*Prices).empty()) return;
  auto& values = data.*Values;
  values = ReadList<std::remove_reference_t<decltype(values)>>(row, column, row.GetValue<std::string>(column),
                                                               Allowed);
}

}  // namespace

ColumnList<MapUpgradeConfigData> MapUpgradeConfigData::Columns() {
  return {
      {"name_key", &MapUpgradeConfigData::nameKey},
      {"node_key", &MapUpgradeConfigData::nodeKey},
      {"stack_require", &MapUpgradeConfigData::stackRequires, {"-"}},
      {"stack_value",
       &ReadValues<&MapUpgradeConfigData::stackRequires, &MapUpgradeConfigData::stackValues, kStackValues>},
      {"speed_require", &MapUpgradeConfigData::speedRequires, {"-"}},
      {"speed_value",
       &ReadValues<&MapUpgradeConfigData::speedRequires, &MapUpgradeConfigData::speedValues, kSpeedValues>},
      {"category", &MapUpgradeConfigData::Category, Named()},
      {"type_enum", &MapUpgradeConfigData::FoodProcessorType, AtLeast(0)},
      {"type_enum", &MapUpgradeConfigData::WorkerType, AtLeast(0)}};
}

ResourceHandler* MapUpgradeConfigData::TargetWorkerResourceHandler() const {
  return InStore<ResourceHandler>::Find(nodeKey);
}
FoodProcessor* MapUpgradeConfigData::TargetFoodProcess() const {
  return InStore<FoodProcessor>::Find(nodeKey);
}

int MapUpgradeConfigData::GetStackValue(int level) const {
  return At(stackValues, level, 3);
}
float MapUpgradeConfigData::GetSpeedValue(int level) const {
  return At(speedValues, level, 1.0f);
}

int MapUpgradeConfigData::GetStackValue(const std::string& node) const {
  return GetStackValue(PlayerPrefsProperties::GetStackLevel(node));
}
float MapUpgradeConfigData::GetSpeedValue(const std::string& node) const {
  return GetSpeedValue(PlayerPrefsProperties::GetSpeedLevel(node));
}

bool MapUpgradeConfigData::IsMaxLevel() const {
  if (Category == UpgradeCategory::Player)
    return IsLast(stackValues, PlayerPrefsProperties::PlayerStackUpgradeLevel());
  return IsLast(stackValues, PlayerPrefsProperties::GetStackLevel(nodeKey)) &&
         IsLast(speedValues, PlayerPrefsProperties::GetSpeedLevel(nodeKey));
}

}  // namespace game
