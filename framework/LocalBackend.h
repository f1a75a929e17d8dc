#pragma once

#include "platform/Backend.h"

namespace framework {

// The backend that comes with the game, within the program: it knows the apps of the build settings, serves
// the tables that the game came with, and remembers everything below the user's files.
class LocalBackend {
 public:
  enum class Road { Network, Direct };

  // For this run; before the boot, which has the first questions. Over the network it listens on this machine
  // only, at a port of its own. Directly, every request of the program ends here, in the same frames each
  // time. Nothing happens in a build that is made for a backend elsewhere.
  static void Start(Road road);

  // As far away as any other is for a device without a network, though it is on the same machine.
  static void SetReached(bool isReached);

  // Also without a start, for whoever gives it something to hand out.
  static platform::Backend& Get();
};

}  // namespace framework
