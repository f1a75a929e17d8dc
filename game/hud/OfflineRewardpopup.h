#pragma once

#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// What the store has earned while the player was away.
class OfflineRewardpopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> rewardAmountText;

  static auto Fields() {
    return BaseFunctionPopup::Fields() + engine::Fields<&OfflineRewardpopup::rewardAmountText>();
  }

  void OnCreated() override;
};

}  // namespace game
