#pragma once

#include <functional>

namespace game {

// Signs the player in to his games account.
class GooglePlayLogin {
 public:
  // Calls back when it is decided, whatever came of it.
  static void Init(const std::function<void()>& callback) { callback(); }
};

}  // namespace game
