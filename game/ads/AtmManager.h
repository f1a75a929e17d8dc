#pragma once

#include "framework/Singleton.h"

namespace game {

// The machines in a store that give money for a video.
class AtmManager : public framework::Singleton<AtmManager> {
 public:
  void Init() {}
};

}  // namespace game
