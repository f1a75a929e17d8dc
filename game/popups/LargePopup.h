#pragma once

#include "engine/scene/Component.h"
#include "game/terms/NoPopUp.h"

namespace game {

// Stands beside a popup that leaves little of the game to be seen. The back button, which is near the thumb,
// closes it too, and of the store behind it nothing is heard.
class LargePopup : public engine::Component {
 public:
  bool UsesBackButton = true;
  bool CoversGame = true;

  static auto Fields() { return engine::Fields<&LargePopup::UsesBackButton, &LargePopup::CoversGame>(); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Tell(bool isVisible) const;

  PopUpType type_ = kNoPopUp;
};

}  // namespace game
