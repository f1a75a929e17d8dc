#include "game/growth/RemodelBuildTimerConfig.h"

#include "game/growth/RemodelSystemManager.h"
#include "game/terms/MapName.h"

namespace game {

ColumnList<RemodelBuildTimerData> RemodelBuildTimerData::Columns() {
  return {{"star_1", &RemodelBuildTimerData::star_1},
          {"star_2", &RemodelBuildTimerData::star_2},
          {"star_3", &RemodelBuildTimerData::star_3},
          {"star_4", &RemodelBuildTimerData::star_4},
          {"star_5", &RemodelBuildTimerData::star_5}};
}

bool RemodelBuildTimerConfig::IsEnableBuildTimer(MapName map, int storeLevel) const {
  if (map > MapName::CustomStore || map == MapName::Map6_FastFoodRestaurant) return false;
  if (!RemodelSystemManager::Instance().IsEnableAndUnlockRemodel()) return false;
  const int store = static_cast<int>(map) + (map < MapName::Map6_FastFoodRestaurant ? 1 : 2);
  const Row row = Find(engine::Format("store_{0}", store));
  const std::array levels{row && row->star_1, row && row->star_2, row && row->star_3, row && row->star_4,
                          row && row->star_5};
  return storeLevel >= 1 && storeLevel <= static_cast<int>(levels.size()) && levels[storeLevel - 1];
}

}  // namespace game
