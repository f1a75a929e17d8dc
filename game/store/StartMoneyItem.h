#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/walk/Area.h"

namespace game {

// One of the bills that lie in the first store when the game begins. Each is there once in a game, by the
// name of its object; with the last one the player has what the first node costs.
class StartMoneyItem : public engine::Component {
 public:
  engine::Ref<engine::Area> moneyCollider;
  engine::Curve moneyFlyToAirCurve;  // from 0 to 1

  static engine::FieldList<StartMoneyItem> Fields();

  // How many there are, and how many of them still lie there.
  static constexpr int kCount = 15;
  static const std::vector<engine::Ref<StartMoneyItem>>& StartMoneyOnField();

  void OnCreated() override;
};

}  // namespace game
