#pragma once

namespace game {

// The buttons at the side of the screen.
class SideMenu {
 public:
  // Off only when there is nothing new left to try on.
  void UpdatecustomizationRedDot(bool /*isOn*/) {}
};

}  // namespace game
