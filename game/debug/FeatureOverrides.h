#pragma once

#include "engine/scene/Component.h"

namespace framework {
struct OnFlightDownloadedEvent;
}

namespace game {

// Switches features of the configuration for a scene in which something is tried: by those who make the game
// only, and again whenever another configuration arrives.
class UnitTest : public engine::Component {
 public:
  bool enableUnitTest = false;
  bool interactWithMenuToggle = true;
  bool interactWithPopupToggle = true;
  bool enableLoggingShowStateToggle = true;
  bool enableZephraCloud = true;
  bool enableInterstitialBySaleNum = true;
  bool enableExpansion = true;
  bool enableShowAllCustomerNeedsUI = false;

  static engine::FieldList<UnitTest> Fields();

  void OnCreated() override;

 private:
  void OnFlightDownloaded(framework::OnFlightDownloadedEvent&) { SetValue(); }
  void SetValue();
};

}  // namespace game
