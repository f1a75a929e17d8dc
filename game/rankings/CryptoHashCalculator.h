#pragma once

#include <optional>
#include <string>

#include "platform/ScoreProof.h"

namespace game {

// What goes with a score, so that the backend sees for how long the player has played for it.
class CryptoHashCalculator {
 public:
  // Times in seconds since 1970. None, and a line in the log, when one of the values says nothing.
  static std::optional<std::string> Calculate(int64_t startTime, int64_t endTime, int64_t interval,
                                              const std::string& id);
  // The same, going on from the proof before this one, which it leaves the next one in.
  static std::optional<std::string> Continue(platform::ScoreProof& proof, int64_t startTime, int64_t endTime,
                                             int64_t interval, const std::string& id);
};

}  // namespace game
