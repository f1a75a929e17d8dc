#pragma once

#include "engine/scene/Component.h"
#include "game/terms/MapName.h"

namespace game {

// The button on a store's page that leads to its prestige, where the player begins it anew. It is there for
// open stores, once there is prestige at all.
class PrestigeOffer : public engine::Component {
 public:
  static auto Fields() { return engine::NoFields<PrestigeOffer>(); }
  static engine::HandlerList Handlers() { return engine::Handlers<&PrestigeOffer::OnClickPrestigeButton>(); }

  void Show(MapName store);
  void OnClickPrestigeButton();

 private:
  MapName store_ = MapName::None;
};

}  // namespace game
