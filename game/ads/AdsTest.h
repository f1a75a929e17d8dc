#pragma once

#include "engine/base/Clock.h"
#include "game/ads/AdNetworkMediationInitializer.h"
#include "game/ads/AdmobAdNetworkMediation.h"
#include "game/ads/MaxAdNetworkMediation.h"
#include "game/tables/ConfigTest.h"
#include "platform/ads/AdScript.h"

namespace game {

// A run with both mediations, whose clocks go with its frames.
class AdsTest : public ConfigTest {
 protected:
  void Begin(const std::map<std::string, std::string>& tables = {}) {
    Apply(tables);
    engine::SceneObject& object = engine::SceneObject::Create("Advertisements");
    object.Add<AdmobAdNetworkMediation>();
    object.Add<MaxAdNetworkMediation>();
  }
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds - 0.05; passed += 0.1) {
      clock.Advance(0.1);
      RunFrames();
    }
  }
  static platform::AdScript& Script() { return platform::AdScript::Current(); }

  engine::FakeClock clock;
};

}  // namespace game
