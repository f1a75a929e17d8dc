/*
 * Lowers the capitals A to Z, with a hyphen before each that doesn't open the name.
 */
#include "game/stage/AssetKey.h"

namespace game {

std::string AssetKey(std::string_view folder, std::string_view name) {
  std::string key(folder);
  for (const char letter : name) {
    const bool isCapital = letter >= 'A' && letter <= 'Z';
    // Neighbouring capitals are parted too: "UIPanel" gives "u-i-panel".
    if (isCapital && key.size() > folder.size()) key += '-';
    key += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
  }
  return key;
}

}  // namespace game
