#include "game/ads/InterstitialIntervalConfigTable.h"

#include "game/ads/AdsManager.h"

namespace game {

void InterstitialIntervalConfigTable::OnFlightUpdate() {
  Parse();
  AdsManager::Instance().InitInterstitialInterval();
}

}  // namespace game
