#pragma once

#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/BattlePassRewardType.h"

namespace game {

// Something to wear, or a pet, that the battle pass will give.
class CustomizationPreview : public BaseFunctionPopup {
 public:
  void SetInfo(BattlePassRewardType /*rewardType*/, float /*rewardValue*/, float /*medalsNeeded*/,
               bool /*isPremiumCell*/) {}
};

}  // namespace game
