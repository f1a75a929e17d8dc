#pragma once

namespace core {

// How the game did over a measured run.
struct GameEndStats {
  int LongFrameCount = 0;
  float AveragePing = 0;  // ms
  float AverageFPS = 0;
  float AverageSystemUsedRam = 0;  // MiB
  float AverageGCRam = 0;          // MiB
  float TimeSec = 0;
};

}  // namespace core
