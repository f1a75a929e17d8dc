#pragma once

#include "engine/scene/Assets.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/shop/RollingOfferConfigsTable.h"

namespace game {

// Small rewards, of which each opens the next. They begin anew every day.
class RollingOffersPopUp : public BaseFunctionPopup {
 public:
  engine::Ref<engine::SceneObject> rollingOffers;
  engine::TemplateRef card;
  engine::Ref<engine::Label> infoText;

  static engine::FieldList<RollingOffersPopUp> Fields();
  // There is something left today.
  static bool HasOffers();
  static bool IsNextFree();
  // It has not been shown at the start of this run.
  static bool IsFirstTimeShowing();

  void OnCreated() override;
  void OnStart() override;

 private:
  engine::FrameTask Watch();
  void ShowOffers();
  void OnClaimed();
  engine::FrameTask RefreshOffers();
};

}  // namespace game
