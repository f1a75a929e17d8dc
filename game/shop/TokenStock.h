#pragma once

#include <vector>

#include "engine/base/TimeSpan.h"
#include "game/gacha/GachaData.h"

namespace game {

// What the token shop has: two common, two rare and two epic things, others after some hours.
class TokenStock {
 public:
  // Brings new things when their time has come.
  static std::vector<GachaData> Items();
  static engine::TimeSpan TimeLeft();

 private:
  static void Restock();
};

}  // namespace game
