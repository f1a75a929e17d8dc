#pragma once

#include "engine/motion/Animator.h"
#include "game/store/ConsumeNeedUI.h"

namespace game {

// The sign over a station: how many of its goods it has, and how many there can be.
class ProduceCapacityUi : public engine::Component {
 public:
  ConsumeNeedUI capacityUi;
  engine::Ref<engine::Animator> animator;  // large by the flag "SizeUp"

  static auto Fields() {
    return engine::Fields<&ProduceCapacityUi::capacityUi, &ProduceCapacityUi::animator>();
  }

  void InitUi(int itemId, int currNum, int maxNum) { capacityUi.Show(itemId, currNum, maxNum); }
  void UpdateUi(int currNum) { capacityUi.SetAmount(currNum); }
  void PlayAnim(bool isSizeUp);
};

}  // namespace game
