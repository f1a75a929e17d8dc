#include "game/tables/EnableFeatureTable.h"

#include "engine/base/PerRun.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

engine::PerRun<bool> isInUse;

}  // namespace

void EnableFeatureTable::Parse() {
  if (isInit_ && MayStillChange()) ForgetKept();
  ValueTable::Parse();
  isInit_ = true;
}

bool EnableFeatureTable::MayStillChange() {
  return EnableReloadSceneAfterFlightDownload() && !*isInUse;
}
void EnableFeatureTable::SetInUse() {
  *isInUse = true;
}

bool EnableFeatureTable::EnableNonLEDCollectAnim() {
  return EnableCollectCurrencyAnim() && !WeakDevice::Is();
}

bool EnableFeatureTable::EnableNonLEDIapAnim() {
  return EnableIapPurchaseAnim() && !WeakDevice::Is();
}

}  // namespace game
