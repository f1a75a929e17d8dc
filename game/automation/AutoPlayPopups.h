#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

class AutoPlayUpgrades;

// Answers the popups that come up while the bot plays.
class AutoPlayPopups {
 public:
  explicit AutoPlayPopups(AutoPlayUpgrades& upgrades) : upgrades_(upgrades) {}

  // One after another, for as long as it runs.
  engine::FrameTask DealingPopup();
  // Presses what a tutorial wants to be pressed.
  static engine::FrameTask FollowingPointers();
  // Fetches the rewards that wait behind the buttons of the menu.
  static engine::FrameTask FetchingRewards();

 private:
  AutoPlayUpgrades& upgrades_;
};

}  // namespace game
