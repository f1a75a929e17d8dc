#pragma once

#include <string>

#include "game/terms/IAPLoggingState.h"

namespace game {

// A reward in currencies: what the player gets of each, and how the analytics call it.
//
//   const Income reward{.Source = "daily_quest_pop_up", .ItemId = "daily_quest_reward", .Gems = 3};
//   reward.Tell(IAPLoggingState::Attempt);
//   reward.Give();
struct Income {
  std::string Source;
  std::string ItemId;
  int Money = 0;
  int Tickets = 0;
  int Gems = 0;

  // He has it, hears it, and it is told as a success.
  void Give() const;
  void Tell(IAPLoggingState state, const std::string& error = {}) const;
};

}  // namespace game
