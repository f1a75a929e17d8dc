#include "game/growth/IncomeLimits.h"

#include <cmath>

#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/SaveDataManager.h"

namespace game {

int IncomeLimits::GetBaseIncome(MapName map) {
  const RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  return remodel.IsEnableAndUnlockRemodel()
             ? RemodelConfigTable::Instance().GetBaseIncome(map, remodel.GetStoreLevel(map))
             : 0;
}

int IncomeLimits::GetMaxIncome(MapName map) {
  return RemodelConfigTable::Instance().GetMaxIncome(map,
                                                     RemodelSystemManager::Instance().GetStoreLevel(map));
}

double IncomeLimits::GetLimitIncomeWithoutRound(MapName map) {
  const auto base = static_cast<float>(GetBaseIncome(map));
  const auto max = static_cast<float>(GetMaxIncome(map));
  return StoreProgressManager::Instance().GetStoreProgress(map) * (max - base) + base;
}

int IncomeLimits::GetLimitIncome(MapName map) {
  if (!SaveDataManager::Instance().IsStoreUnlock(map)) return 0;
  return static_cast<int>(std::nearbyint(static_cast<float>(GetLimitIncomeWithoutRound(map))));
}

}  // namespace game
