#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/BattlePassRewardType.h"

namespace game {

// Something to wear, or a pet, that the battle pass will give.
class CustomizationPreview : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Image> customizeImg;
  engine::Ref<engine::Label> skinNameText;
  engine::Ref<engine::Label> rarityText;
  engine::Ref<engine::Label> infoText;

  static auto Fields() {
    return BaseFunctionPopup::Fields() +
           engine::Fields<&CustomizationPreview::customizeImg, &CustomizationPreview::skinNameText,
                          &CustomizationPreview::rarityText, &CustomizationPreview::infoText>();
  }

  void SetInfo(BattlePassRewardType rewardType, float rewardValue, float medalsNeeded, bool isPremiumCell);
};

}  // namespace game
