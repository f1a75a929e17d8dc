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
  engine::Ref<engine::SceneObject> backButton;
  engine::Ref<engine::SceneObject> buyButton;  // instead of it, to whoever needs the premium pass first
  engine::Ref<engine::Label> priceText;

  static engine::FieldList<CustomizationPreview> Fields();
  static engine::HandlerList Handlers();

  void OpeIapStorePopup();
  void SetInfo(BattlePassRewardType rewardType, float rewardValue, float medalsNeeded, bool isPremiumCell);
};

}  // namespace game
