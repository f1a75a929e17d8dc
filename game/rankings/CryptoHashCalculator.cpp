/*
 * Checks the values that a score's proof is made from and lets ScoreProof do the work. A value
 * that can't be used is logged and gives no result, and the caller's proof stays as it was.
 */
#include "game/rankings/CryptoHashCalculator.h"

#include "framework/BvDebug.h"

namespace game {

using framework::BvDebug;
using platform::ScoreProof;

std::optional<std::string> CryptoHashCalculator::Calculate(int64_t startTime, int64_t endTime,
                                                           int64_t interval, const std::string& id) {
  ScoreProof proof;
  return Continue(proof, startTime, endTime, interval, id);
}

std::optional<std::string> CryptoHashCalculator::Continue(ScoreProof& proof, int64_t startTime,
                                                          int64_t endTime, int64_t interval,
                                                          const std::string& id) {
  if (startTime == 0 || endTime == 0) {
    BvDebug::LogError("Start or End time has not been set, cannot calculate hash");
  } else if (id.empty()) {
    BvDebug::LogError("Missing ID, cannot calculate hash");
  } else if (interval <= 0) {
    BvDebug::LogError("Interval cannot be zero, aborting calculation");
  } else {
    // A proof for another player, start or interval can't be continued, so it is begun anew.
    // Otherwise it only has to go on to endTime.
    if (!proof.IsOf(id, startTime, interval)) proof = ScoreProof::Begin(id, startTime, interval);
    return proof.ReachTo(endTime);
  }
  return {};
}

}  // namespace game
