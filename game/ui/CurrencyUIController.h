#pragma once

#include "game/shell/MonoInstance.h"
#include "game/terms/CurrencyType.h"

namespace game {

// The bars with what the player has of each currency.
class CurrencyUIController : public MonoSingleton<CurrencyUIController> {
 public:
  engine::Ref<engine::SceneObject> moneyUI;
  engine::Ref<engine::SceneObject> gemUI;
  engine::Ref<engine::SceneObject> rvticketUI;

  static auto Fields() {
    return engine::Fields<&CurrencyUIController::moneyUI, &CurrencyUIController::gemUI,
                          &CurrencyUIController::rvticketUI>();
  }

  // Those of the mask's bits. A saved mask comes back after another one was shown for a while.
  void ShowUI(CurrencyType mask, bool isSaved);
  bool isNanoTokenShow() const { return false; }
};

}  // namespace game
