#pragma once

#include <string>

namespace game {

// A page of `content/pages/` as a file that a browser can open.
class PackedPage {
 public:
  // Empty when there is none of that name. What stands in braces there, such as {Settings}, is the game's
  // text of that key in the player's language.
  static std::string Unpack(const std::string& name);
  // In the browser, as any page of the web. False when there is none.
  static bool Open(const std::string& address);
};

}  // namespace game
