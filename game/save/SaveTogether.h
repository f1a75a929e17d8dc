#pragma once

#include <functional>

namespace game {

// Saves at once, in one write, what `change` sets and all that still waits: for what must not be remembered
// without the cash that it gave or took.
void SaveTogether(const std::function<void()>& change = {});

// The same, and returns once it is on the disk: for what was paid for with real money, and before the game
// may end without notice. False when the disk doesn't take it; then the purchase is not yet to be closed.
bool SaveAndWait(const std::function<void()>& change = {});

}  // namespace game
