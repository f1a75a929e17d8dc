#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/walk/Area.h"

namespace game {

// One of the bills that lie in the first store when the game begins. Each is there once in a game, by the
// name of its object; with the last one the player has what the first nodes cost.
class StartMoneyItem : public engine::Component {
 public:
  engine::Ref<engine::Area> moneyCollider;
  engine::Curve moneyFlyToAirCurve;  // from 0 to 1

  static engine::FieldList<StartMoneyItem> Fields();

  // Those that still lie there.
  static const std::vector<engine::Ref<StartMoneyItem>>& StartMoneyOnField();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;
  void OnAreaEntered(engine::Body& visitor) override;

 private:
  bool IsPicked() const;
  void SetDefaultRadius();
  // Gives the number of those that have been picked up by now.
  int PickUp();
  void OnAllPicked();
  engine::FrameTask Fly(int moneyBefore);
};

}  // namespace game
