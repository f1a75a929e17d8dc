#pragma once

#include "game/gacha/GachaResultScreenPopup.h"
#include "game/pass/BattlepassBoxReward.h"

namespace game {

// What the pass gave from boxes and to wear, one after another. He may put something on and look at the rest.
class BattlepassGachaResultPopup : public GachaResultScreenPopup {
 public:
  engine::Ref<engine::SceneObject> openNextButton;
  engine::Ref<engine::SceneObject> wornMark;  // he has put on what he sees

  using BasePopup::ShowPopUp;
  static engine::FieldList<BattlepassGachaResultPopup> Fields();
  static engine::HandlerList Handlers();

  void ShowPopUp(std::vector<BattlepassBoxReward> rewards, engine::Callback<> onShow = {},
                 engine::Callback<> onClose = {});
  void OnOpenNextBoxClick();
  void OnEquipClick();
  // Leads to the next one while there is one, so that nobody misses what he got.
  void OnClickCloseButton() override;

  void OnCreated() override;

 protected:
  void OfferWaysOn(bool canWear) override;

 private:
  void ShowNext();
  void SetWorn(bool isWorn);

  std::vector<BattlepassBoxReward> rewards_;
  size_t shownNum_ = 0;
};

}  // namespace game
