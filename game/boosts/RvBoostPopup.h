#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/boosts/BoostOfferPopup.h"
#include "game/terms/RvBoosterType.h"

namespace game {

// Offers what lies on the floor: a boost for some minutes, or money.
class RvBoostPopup : public BoostOfferPopup {
 public:
  // How the popup looks for a kind of boost.
  struct RvBoostInfo {
    RvBoosterType Type{};
    engine::IconRef Picture;
    engine::IconRef Effect;  // beside how much better it makes things
    engine::Color TitleColor;
    engine::Color BackColor;
    static engine::FieldList<RvBoostInfo> Fields();
  };

  std::vector<RvBoostInfo> infos;
  engine::IconRef money300SpriteRef;
  engine::IconRef money600SpriteRef;
  engine::IconRef money900SpriteRef;
  engine::IconRef money1200SpriteRef;
  engine::Ref<engine::Image> bgImage;
  engine::Ref<engine::Image> effectImage;
  engine::Ref<engine::Panel> titlePanel;
  engine::Ref<engine::Panel> backPanel;
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> rewardValueText;
  engine::Ref<engine::Label> durationText;
  engine::Ref<engine::SceneObject> durationObj;

  static engine::FieldList<RvBoostPopup> Fields();

  using BasePopup::ShowPopUp;
  void ShowPopUp(RvBoosterType type, engine::Callback<> onShow, engine::Callback<> onClose);
  RvBoosterType Boost() const { return boost_; }

 protected:
  RvPurchase Offer() const override;
  std::string ConfirmedName() const override { return LogName(); }
  std::string Choice() const override { return engine::EnumText(boost_); }
  std::string LogName() const override { return "rv_boost_pop_up"; }

 private:
  void InitPopup();

  RvBoosterType boost_{};
};

}  // namespace game
