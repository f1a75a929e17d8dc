#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Shows in the store what the starter pack holds.
class StarterPackIntroduction : public MonoInstance<StarterPackIntroduction> {
 public:
  static engine::FieldList<StarterPackIntroduction> Fields() { return {}; }

  bool IsInit() const { return false; }
  void Init() {}
};

}  // namespace game
