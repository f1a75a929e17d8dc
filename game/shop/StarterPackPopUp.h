#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

struct OnBuyStarterPackEvent;

// What a new player is offered for some days, or is given as a welcome.
class StarterPackPopUp : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> specialText;
  engine::Ref<engine::SceneObject> sale;
  engine::Ref<engine::SceneObject> gift;
  engine::Ref<engine::Image> giftPet;
  engine::Ref<engine::Label> giftGems;

  static engine::FieldList<StarterPackPopUp> Fields();
  // In this run.
  static bool isShowed();

  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnDisabled() override;

 private:
  void OnBought(OnBuyStarterPackEvent& event);
  void GetWelcomePackReward();

  bool isGift_ = false;
  bool isFeastDue_ = false;  // once nothing of it is left to be seen
};

}  // namespace game
