#pragma once

namespace game {

class BasePopup;

class OfflineAlert {
 public:
  // False when the device has a network. Else the player is told, and the popup closes when he has read it.
  static bool ShowIfOffline(BasePopup& popup);
};

}  // namespace game
