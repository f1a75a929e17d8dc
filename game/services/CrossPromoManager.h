#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// A sign in the store for another game of the maker.
class CrossPromoManager : public MonoInstance<CrossPromoManager> {
 public:
  static engine::FieldList<CrossPromoManager> Fields() { return {}; }

  // Of the game that the sign shows.
  void GoStorepage() {}
};

}  // namespace game
