#pragma once

#include "framework/Singleton.h"

namespace game {

// Has what live events need on the device before the player asks for it.
class LiveEventAssetLoader : public framework::Singleton<LiveEventAssetLoader> {
 public:
  void Init() {}
};

}  // namespace game
