#pragma once

#include "framework/AlertViewHelper.h"

namespace game {

// The alerts of the framework and the game, as the device itself shows them.
class NativeAlertView : public framework::Singleton<NativeAlertView>, public framework::IAlertView {
 public:
  void Init();

  void ShowAlertView(const std::string& title, const std::string& message,
                     const std::string& acceptButtonText, std::function<void()> acceptCallback,
                     const std::string& cancelButtonText, std::function<void()> cancelCallback) override;
};

}  // namespace game
