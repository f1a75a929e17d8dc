#include "game/growth/MapUpgradeConfigData.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "game/save/PlayerPrefsProperties.h"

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

}  // namespace

ColumnList<MapUpgradeConfigData> MapUpgradeConfigData::Columns() {
  return {{"name_key", &MapUpgradeConfigData::nameKey},
          {"node_key", &MapUpgradeConfigData::nodeKey},
          {"stack_require", &MapUpgradeConfigData::stackRequires, {"-"}},
          {"stack_value", &MapUpgradeConfigData::stackValues, {"-"}},
          {"speed_require", &MapUpgradeConfigData::speedRequires, {"-"}},
          {"speed_value", &MapUpgradeConfigData::speedValues, {"-"}},
          {"category", &MapUpgradeConfigData::Category},
          {"type_enum", &MapUpgradeConfigData::FoodProcessorType},
          {"type_enum", &MapUpgradeConfigData::WorkerType}};
}

void MapUpgradeConfigData::OnRead(const std::string&, int) const {
  if (stackRequires.empty() != stackValues.empty() || speedRequires.empty() != speedValues.empty()) {
    throw engine::FormatError("prices need values, and values prices");
  }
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
