#pragma once

#include <functional>

namespace game {

// Logs the device in at the maker's backend.
class LoginToBrimvel {
 public:
  static void TryLogin(std::function<void(bool isSuccess)> /*callback*/ = {}) {}
};

}  // namespace game
