/*
 * Numbers what can be bought: TYPE_NUM counts the four kinds before it, and INVALID lies below
 * zero.
 */
#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class BuyObjectType {
  Worker = 0,
  Building = 1,
  MartExpansion = 2,
  Store = 3,
  TYPE_NUM = 4,
  INVALID = -1,
};

}  // namespace game
