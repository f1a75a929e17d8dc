#pragma once

#include "game/wardrobe/WardrobeUi.h"

namespace game {

// A pet in an image of the interface.
class WardrobePetUi : public WardrobeUi {
 public:
  static auto Fields() { return WardrobeUi::Fields() + engine::NoFields<WardrobePetUi>(); }

  // 999 for none.
  void ChangePet(int id);
};

}  // namespace game
