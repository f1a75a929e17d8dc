/*
 * Keeps the menu's buttons in a list made on first use, so global entries can register in whatever
 * order.
 */
#include "game/popups/MenuEntry.h"

namespace game {

std::vector<MenuButton>& MenuEntry::All() {
  static std::vector<MenuButton> buttons;
  return buttons;
}

}  // namespace game
