#pragma once

#include "game/store/stations/ConsumeNeedUI.h"

namespace game {

// The sign over a station: how many of its goods it has, and how many there can be.
class ProduceCapacityUi : public engine::Component {
 public:
  static constexpr bool kIsForEyes = true;

  ConsumeNeedUI capacityUi;

  static auto Fields() { return engine::Fields<&ProduceCapacityUi::capacityUi>(); }

  void InitUi(int itemId, int currNum, int maxNum) { capacityUi.Show(itemId, currNum, maxNum); }
  void UpdateUi(int currNum) { capacityUi.SetAmount(currNum); }
  void PlayAnim(bool isSizeUp) { capacityUi.PlayAnim(isSizeUp); }
  // What somebody brings isn't wanted here.
  void Refuse() { capacityUi.Refuse(); }
};

}  // namespace game
