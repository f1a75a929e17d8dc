#pragma once

#include <string>

#include "engine/base/Type.h"

namespace platform {

// Goes with a score, and ties it to a device and a span of time: a chain of digests with a link for every
// `step` seconds of that span. It goes on from where it was left, so that a span of years costs as little as
// that of the last minutes.
struct ScoreProof {
  std::string id;
  int64_t start = 0;  // in seconds since 1970
  int64_t step = 0;   // more than 0
  int64_t next = 0;   // when the next link is due
  std::string digest;

  static auto Fields() {
    return engine::Fields<&ScoreProof::id, &ScoreProof::start, &ScoreProof::step, &ScoreProof::next,
                          &ScoreProof::digest>();
  }

  static ScoreProof Begin(std::string id, int64_t start, int64_t step) {
    return {.id = std::move(id), .start = start, .step = step, .next = start};
  }
  bool IsOf(const std::string& device, int64_t from, int64_t every) const {
    return id == device && start == from && step == every;
  }
  // That of the span up to `end`, which has one link at least.
  const std::string& ReachTo(int64_t end);
};

}  // namespace platform
