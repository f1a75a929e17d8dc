#include "game/ads/AdsManager.h"

namespace game {

bool AdsManager::IsLED() const {
  return false;
}

void AdsManager::InitInterstitialInterval() {}

}  // namespace game
