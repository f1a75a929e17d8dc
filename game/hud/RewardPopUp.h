#pragma once

#include <optional>

#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Hands something over: a hat, the money that a store begins with, the way into the town.
class RewardPopUp : public BaseFunctionPopup {
 public:
  engine::Ref<engine::SceneObject> preRegRewardObj;
  engine::Ref<engine::SceneObject> startUpMoneyRewardObj;
  engine::Ref<engine::Label> moneyText;
  engine::Ref<engine::SceneObject> unlockTownMapObj;

  static auto Fields() {
    return BaseFunctionPopup::Fields() +
           engine::Fields<&RewardPopUp::preRegRewardObj, &RewardPopUp::startUpMoneyRewardObj,
                          &RewardPopUp::moneyText, &RewardPopUp::unlockTownMapObj>();
  }

  void ShowStartUpMoney(int money, engine::Callback<> onClose);
  void ShowPreRegReward(std::optional<int> customizeId);
  void ShowUnlockTownMap(engine::Callback<> onClose);

 private:
  void Show(const engine::Ref<engine::SceneObject>& layout, engine::Callback<> onClose);
};

}  // namespace game
