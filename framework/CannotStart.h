#pragma once

#include <stdexcept>

namespace framework {

// Something is in the way now and may be gone at the next start, and a game that went on would do harm. Ends
// the boot; the sentence is for the player.
struct CannotStart : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace framework
