#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace game {

// Lets the device's back key do something for as long as this is enabled, unless another one was enabled
// since: what the button on the same object does, or a callback.
class AndroidBackButton : public engine::Component {
 public:
  bool isAutoCallButtonClickEvent = true;
  std::function<void()> backButtonCallback;

  static engine::FieldList<AndroidBackButton> Fields() {
    return engine::Fields<&AndroidBackButton::isAutoCallButtonClickEvent>();
  }

  void SetBackCallback(std::function<void()> callback) { backButtonCallback = std::move(callback); }
  void OnBack();

  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace game
