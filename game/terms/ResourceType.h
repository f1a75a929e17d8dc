#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// The goods, by the keys of their rows in the table "ItemData". Those that no rule speaks of have no name:
// goods up to 99, grown variants from 100, those of live events from 500.
enum class ResourceType {
  Wheat = 2,
  Corn = 10,
  Sugarcane = 11,
  Hat = 20,
  Money = 1000,
  None = 1100,
};
constexpr engine::EnumReach ReachOf(ResourceType) {
  return {.greatest = 20, .alone = {1000, 1100}};
}

}  // namespace game
