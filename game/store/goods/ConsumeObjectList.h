#pragma once

#include "game/store/goods/ItemStock.h"

namespace game {

// One of several goods that a station takes.
struct ConsumeObjectList {
  int ItemId = -1;
  ItemObjects ConsumeObjectTransforms;  // its slots, in the order in which they fill

  static auto Fields() {
    return engine::Fields<&ConsumeObjectList::ItemId, &ConsumeObjectList::ConsumeObjectTransforms>();
  }
};

}  // namespace game
