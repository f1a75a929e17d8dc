#pragma once

#include "engine/walk/Area.h"

namespace game {

// The place where the start money lies. While the player is there he needs no arrow.
class StartMoneyArea : public engine::Component {
 public:
  engine::Ref<engine::Area> collider;

  static auto Fields() { return engine::Fields<&StartMoneyArea::collider>(); }

  void OnCreated() override;
  void OnDestroyed() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void OnStepComplete();
};

}  // namespace game
