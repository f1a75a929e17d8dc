#pragma once

#include "engine/scene/Component.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct OnCurrencyUpdated;

// Keeps a currency that the player has never had out of his sight while he plays. Popups, where it may be
// sold or asked for, show it to everybody.
class BarOnceOwned : public engine::Component {
 public:
  CurrencyType Currency{};
  engine::Ref<engine::SceneObject> bar;

  static auto Fields() { return engine::Fields<&BarOnceOwned::Currency, &BarOnceOwned::bar>(); }

  void OnCreated() override;
  void OnEnabled() override;

 private:
  engine::FrameTask Watch();
  void Update();
  // It has to be there before something flies into it.
  void OnCurrencyChanged(OnCurrencyUpdated& /*event*/) { Update(); }
};

}  // namespace game
