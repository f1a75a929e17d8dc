#pragma once

#include "game/wardrobe/CustomLoader.h"

namespace game {

// A pet to look at: it follows nobody and carries nothing.
class PetLoader : public CustomLoader {
 public:
  static engine::FieldList<PetLoader> Fields() { return {}; }

  // 999 takes it away.
  void SetPet(int id);

 private:
  int currId = -1;
};

}  // namespace game
