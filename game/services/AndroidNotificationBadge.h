#pragma once

#include "framework/Singleton.h"

namespace game {

// Calls the player back into the game by a daily sign on its icon.
class AndroidNotificationBadge : public framework::Singleton<AndroidNotificationBadge> {
 public:
  void Init() {}
};

}  // namespace game
