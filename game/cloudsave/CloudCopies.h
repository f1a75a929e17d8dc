#pragma once

namespace game {

// The copies of the save outside of this device.
struct CloudCopies {
  // For whoever deletes his save: else the next start would bring it back.
  static void Forget();
};

}  // namespace game
