#pragma once

#include "framework/Singleton.h"

namespace game {

// Knows when to ask the player what he thinks of the game: when things go well for him, and never again once
// he has answered, until the game is updated.
class RateMeHelper : public framework::Singleton<RateMeHelper> {
 public:
  bool ShouldShowRateMe() const;
  // The player has got something done.
  void AddRateMeCounter();
  // He has said what he thinks.
  void Rate();
  // Takes over what the save says of earlier answers.
  void UpdateRateMeCondition();

 protected:
  void Initialize() override { CheckVersionUpgrade(); }

 private:
  void CheckVersionUpgrade();
};

}  // namespace game
