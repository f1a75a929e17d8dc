#pragma once

#include <array>
#include <map>
#include <vector>

#include "framework/AlertViewHelper.h"

namespace game {

// The alerts of the framework and the game, as the device itself shows them.
class NativeAlertView : public framework::Singleton<NativeAlertView>, public framework::IAlertView {
 public:
  void Init();

  void ShowAlertView(const std::string& title, const std::string& message,
                     const std::string& acceptButtonText, std::function<void()> acceptCallback,
                     const std::string& cancelButtonText, std::function<void()> cancelCallback) override;

 private:
  using Texts = std::array<std::string, 3>;

  // What there is nothing to choose in is shown once, however many tell it: those who wait for each to be
  // noted.
  std::map<Texts, std::vector<std::function<void()>>> notices_;
};

}  // namespace game
