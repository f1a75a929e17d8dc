#pragma once

#include <cstdint>

namespace framework {

// Whoever keeps what he has read from the save store reads it again when this has gone on. That somebody else
// has set or deleted his key isn't told: a kept value has one owner, who makes all of its changes.
struct SaveEpoch {
  uint32_t save = 0;    // goes on when another save begins, also with another run
  uint32_t undone = 0;  // goes on when something that was set is gone again

  static const SaveEpoch& Now() { return now; }

 private:
  friend class SaveDataHelper;

  static SaveEpoch now;
};

}  // namespace framework
