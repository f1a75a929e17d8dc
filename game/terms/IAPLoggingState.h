#pragma once

namespace game {

// How far something is that the player pays or gets, as the analytics tell it.
enum class IAPLoggingState { Attempt = 0, Success = 1, Fail = 2 };

}  // namespace game
