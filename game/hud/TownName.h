#pragma once

#include "engine/ui/Label.h"

namespace game {

// The player's name, on a button with which he changes it. It is shown in the town.
class TownName : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> panel;
  engine::Ref<engine::Label> text;

  static auto Fields() { return engine::Fields<&TownName::panel, &TownName::text>(); }
  static engine::HandlerList Handlers() { return engine::Handlers<&TownName::OnClickChangeNameButton>(); }

  void OnClickChangeNameButton();

  void OnStart() override;

 private:
  void UpdateTownName();
  void OnOverworldLoaded();
  void OnLeaveOverworld() { panel->SetActive(false); }
};

}  // namespace game
