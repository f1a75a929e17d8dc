#pragma once

#include <functional>
#include <string>

#include "framework/Singleton.h"

namespace game {

// Lets the player show others what he sees.
class ShareHelper : public framework::Singleton<ShareHelper> {
 public:
  void ShowShareScreen(const std::string& /*customMessage*/,
                       std::function<void()> /*onShareScreenCallback*/) {}
};

}  // namespace game
