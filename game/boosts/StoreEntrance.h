#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Where somebody stands who draws more customers into the store.
class StoreEntrance : public MonoInstance<StoreEntrance> {
 public:
  static engine::FieldList<StoreEntrance> Fields() { return {}; }
};

}  // namespace game
