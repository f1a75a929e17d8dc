#pragma once

namespace game {

// For whoever passes the type of a popup on, and names none: PopUpType.h changes with each new popup.
enum class PopUpType : int;

constexpr PopUpType kNoPopUp{1000};

}  // namespace game
