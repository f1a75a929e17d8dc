#pragma once

#include <optional>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Hands something over: a hat, the money that a store begins with, the way into the town.
class RewardPopUp : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> buttonText;
  engine::Ref<engine::SceneObject> preRegRewardObj;
  engine::Ref<engine::Image> hatImage;
  engine::Ref<engine::SceneObject> startUpMoneyRewardObj;
  engine::Ref<engine::Label> moneyText;
  engine::Ref<engine::SceneObject> unlockTownMapObj;
  engine::Ref<engine::Label> unlockTownMapText;

  static engine::FieldList<RewardPopUp> Fields();

  // With nothing to hand over it closes at once.
  void ShowStartUpMoney(int money, engine::Callback<> onClose);
  void ShowPreRegReward(std::optional<int> customizeId);
  void ShowUnlockTownMap(engine::Callback<> onClose);

 private:
  void TellClosing() const override;
  void Show(const engine::Ref<engine::SceneObject>& layout, const char* button, engine::Callback<> onClose);
  void Refuse(const engine::Callback<>& onClose);
};

}  // namespace game
