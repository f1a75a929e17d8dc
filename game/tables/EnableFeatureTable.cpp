#include "game/tables/EnableFeatureTable.h"

#include "game/ads/AdsManager.h"
#include "game/stage/CleanReloadManager.h"

namespace game {

void EnableFeatureTable::Parse() {
  // During the start nothing rests on a value yet, or the scenes will start anew.
  if (isInit_ && EnableReloadSceneAfterFlightDownload() &&
      !CleanReloadManager::Instance().IsCheckedReloadAtStart()) {
    ForgetKept();
  }
  ValueTable::Parse();
  isInit_ = true;
}

bool EnableFeatureTable::EnableNonLEDCollectAnim() {
  return EnableCollectCurrencyAnim() && !AdsManager::Instance().IsLED();
}

bool EnableFeatureTable::EnableNonLEDIapAnim() {
  return EnableIapPurchaseAnim() && !AdsManager::Instance().IsLED();
}

}  // namespace game
