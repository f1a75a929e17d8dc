#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Callback.h"
#include "game/terms/NoPopUp.h"

namespace game {

// A button of the menu at the edge of the screen. It stands in the room of the feature behind it, which knows
// when it is there, when there is something to see or to have behind it, and what it opens; its looks are the
// template `menu/NAME`.
//
//   const MenuEntry spinEntry{{.name = "DailySpin", .opens = PopUpType::DailySpin, .order = 30,
//                              .isShown = &IsSpinUnlocked, .hasGift = &IsSpinFree}};
struct MenuButton {
  enum class Side { Left, Right, Corner };

  std::string_view name;       // of its object
  PopUpType opens = kNoPopUp;  // by which tutorials find it, too
  Side side = Side::Right;
  // From top to bottom. Whatever comes and goes stands below all that stays, or what is pressed slips away.
  int order = 0;
  bool (*isShown)() = nullptr;  // always, when nothing else is said
  bool (*hasNews)() = nullptr;  // a small dot
  // A red mark: something can be had there right now, for nothing. Whoever sees one goes there for it.
  bool (*hasGift)() = nullptr;
  int (*giftNum)() = nullptr;  // or one with how many there are
  // Both callbacks must come, or none when nothing opens. Without it, the popup opens that is named above.
  void (*open)(engine::Callback<> onShow, engine::Callback<> onClose) = nullptr;
  std::string_view logName = {};  // "open_" and the popup's name, when nothing else is said
  bool isMilestone = false;       // Firebase hears of it, too
};

class MenuEntry {
 public:
  explicit MenuEntry(const MenuButton& button) { All().push_back(button); }

  static std::vector<MenuButton>& All();
};

}  // namespace game
