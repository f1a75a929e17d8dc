#pragma once

#include "framework/Singleton.h"

namespace game {

// The store's own question for a review.
class GoogleRateMeHelper : public framework::Singleton<GoogleRateMeHelper> {
 public:
  void Init() {}
};

}  // namespace game
