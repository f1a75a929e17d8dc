#pragma once

namespace game {

// An animation that can show off new clothes.
class IPosing {
 public:
  virtual ~IPosing() = default;
  virtual void DoRandomPose() = 0;
  virtual void ResetPose() = 0;
};

}  // namespace game
