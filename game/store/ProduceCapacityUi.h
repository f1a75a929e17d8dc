#pragma once

#include "engine/motion/Animator.h"
#include "game/store/ConsumeNeedUI.h"

namespace game {

// The sign over a station: how many of its goods it has, and how many there can be.
class ProduceCapacityUi : public engine::Component {
 public:
  ConsumeNeedUI capacityUi;
  engine::Ref<engine::Animator> animator;  // grows by the flag "SizeUp"

  static auto Fields() {
    return engine::Fields<&ProduceCapacityUi::capacityUi, &ProduceCapacityUi::animator>();
  }

  void InitUi(int itemId, int currNum, int maxNum);
  void UpdateUi(int currNum);
  void PlayAnim(bool isSizeUp);

  void OnStart() override;
  void OnDestroyed() override;

 private:
  int itemId = -1;
};

}  // namespace game
