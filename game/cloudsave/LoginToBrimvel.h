#pragma once

#include <functional>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"

namespace game {

// Logs the device in at the maker's backend, with an account that is made the first time. The device's id
// alone opens it, so that is never shown or logged.
class LoginToBrimvel : public framework::Singleton<LoginToBrimvel> {
 public:
  // No answer comes when the backend takes too long.
  void TryLogin(std::function<void(bool isSuccess)> resultCallback = {});
  void Login(std::function<void()> successCallback, std::function<void()> failedCallback);

  // The last try has ended.
  bool IsDone() const { return isDone_; }
  bool IsTimeout() const { return isTimeout_; }

 private:
  using Action = std::function<void()>;

  engine::FrameTask StartLoginToBrimvel(Action onSuccess, Action onFail);
  void CreateAccount(const Action& onSuccess, const Action& onFail);
  void OnTimeout();

  bool createAccountState_ = false;
  bool isDone_ = false;
  bool isTimeout_ = false;
};

}  // namespace game
