#pragma once

#include "framework/Singleton.h"

namespace game {

// Knows which other games of the maker may be shown.
class CrossPromoHelper : public framework::Singleton<CrossPromoHelper> {
 public:
  void Init() {}
};

}  // namespace game
