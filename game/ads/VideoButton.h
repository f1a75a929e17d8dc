#pragma once

namespace game {

// What the player asks for a video by.
enum class VideoButton {
  Alone,         // and whatever else has no choice to offer, such as a place to which he steps up
  AmongOthers,   // one of `RvButtonGroup`, where tickets may have a button of their own
};

}  // namespace game
