#pragma once

#include "engine/base/Object.h"

namespace game {

class ResourceProcessor;

// Somebody who plays in the player's place: for tests, or to watch.
class IAutoPlay {
 public:
  virtual ~IAutoPlay() = default;
  // Whether he has come there to trade, and doesn't just pass by.
  virtual bool IsTargetProcessor(const ResourceProcessor& station) const = 0;

  // None while the player plays himself.
  static IAutoPlay* Current();
  static void SetCurrent(engine::Ref<IAutoPlay> autoPlay);
};

}  // namespace game
