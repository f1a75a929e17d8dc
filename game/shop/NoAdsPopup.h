#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

struct NoAdsEvent;

// Offers the game without advertisements. It goes once the player has that, wherever it came from.
class NoAdsPopup : public BaseFunctionPopup {
 public:
  static auto Fields() { return BaseFunctionPopup::Fields() + engine::NoFields<NoAdsPopup>(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  std::string LogName() const override { return "no_ads_popup"; }

 private:
  void OnNoAds(NoAdsEvent&) { OnClickCloseButton(); }
};

}  // namespace game
