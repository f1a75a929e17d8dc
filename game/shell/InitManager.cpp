/*
 * Provides the storage for the two start-up flags that InitManager's static methods share.
 */
#include "game/shell/InitManager.h"

namespace game {

engine::PerRun<bool> InitManager::isCorvexInit;
engine::PerRun<bool> InitManager::isFlightBroken;

}  // namespace game
