#pragma once

#include <vector>

#include "game/store/stations/ConsumeNeedUI.h"

namespace game {

// The signs over what a machine needs, a line for each good.
class ConsumeUIRequirements : public engine::Component {
 public:
  std::vector<ConsumeNeedUI> _proceedNeedUis;  // in the machine's order
  std::vector<engine::Ref<engine::Widget>> uiBackgroundSprites;

  static auto Fields() {
    return engine::Fields<&ConsumeUIRequirements::_proceedNeedUis,
                          &ConsumeUIRequirements::uiBackgroundSprites>();
  }

  // So many fit, and none are there.
  void SetUIForResourceNeed(int index, int itemId, int amount);
  void ChangeUIForAmount(int itemId, int amount);
  void PlayAnim(bool isSizeUp);

  void OnCreated() override;

 private:
  engine::Color uiTextFullColor;
};

}  // namespace game
