#pragma once

#include <functional>

#include "framework/Singleton.h"

namespace game {

// Signs the player in to his games account, once in a run.
class GooglePlayLogin : public framework::Singleton<GooglePlayLogin> {
 public:
  // Calls back when it is decided, whatever came of it.
  void Init(std::function<void()> callback);
  bool IsLogin() const { return isLogin_; }

 private:
  std::function<void()> initCallback_;
  bool isLogin_ = false;
};

}  // namespace game
