#pragma once

#include "framework/Singleton.h"

namespace game {

// When the game shows advertisements.
class AdsManager : public framework::Singleton<AdsManager> {
 public:
  // The device is a weak one: no animations that can be done without, no advertisements.
  bool IsLED() const;
  void InitInterstitialInterval();
};

}  // namespace game
