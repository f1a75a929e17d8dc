#pragma once

#include <vector>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/services/AndroidBackButton.h"

namespace game {

// Whom the back key belongs to: the one enabled last, and nobody else.
class AndroidBackButtonHelper : public framework::Singleton<AndroidBackButtonHelper> {
 public:
  void Add(AndroidBackButton& component);
  void Remove(AndroidBackButton& component);
  bool HasUi() const { return !uiList_.empty(); }

 private:
  engine::FrameTask CheckButton();

  std::vector<engine::Ref<AndroidBackButton>> uiList_;  // the last one first in turn
  engine::TaskHandle checkButtonFrameTask_;
};

}  // namespace game
