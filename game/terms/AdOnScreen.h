#pragma once

namespace game {

// Whether an advertisement fills the screen. The system takes that for leaving the game, which it is not.
// Whoever shows advertisements says how to find out.
class AdOnScreen {
 public:
  static bool Is() { return is && is(); }
  // The one that comes when the game opens.
  static bool IsAppOpenAd() { return isAppOpenAd && isAppOpenAd(); }
  // The player has been told that one comes in a moment.
  static bool IsAnnounced() { return isAnnounced && isAnnounced(); }

  AdOnScreen(bool (*isAny)(), bool (*isAtOpening)(), bool (*isCountedDown)()) {
    is = isAny;
    isAppOpenAd = isAtOpening;
    isAnnounced = isCountedDown;
  }

 private:
  static inline bool (*is)() = nullptr;
  static inline bool (*isAppOpenAd)() = nullptr;
  static inline bool (*isAnnounced)() = nullptr;
};

}  // namespace game
