#pragma once

namespace game {

// An animation that can hold out its hands, or its back.
class ICarryingPose {
 public:
  virtual ~ICarryingPose() = default;
  virtual void EnableHoldingItem(bool isHolding) = 0;
};

}  // namespace game
