#pragma once

#include <cstdint>

namespace analytics {

// What happens to waiting logs that could not be sent: bit 0 writes them to the disk, bit 1 takes them out of
// the queue.
enum class EgressFailurePolicy : int32_t {
  KeepInQueue = 0,
  BlitToDisk = 1,
  ReleaseFromQueue = 2,
  OffloadToDisk = 3,
};

}  // namespace analytics
