#pragma once

#include <cstdint>

#include "engine/base/Callback.h"
#include "engine/base/DateTime.h"

namespace game {

// Sends the player's score to one of the game's own boards, with the proof of how long he has played for it.
class ScoreUpload {
 public:
  // `startTime` is when that began. The answer says whether the score has arrived.
  static void Send(int stageNumber, int score, int64_t startTime, engine::Callback<bool> whenDone);
  // Seconds since 1970, whatever the date's zone.
  static int64_t GetCurrentTimestamp(engine::DateTime currentDate);
};

}  // namespace game
