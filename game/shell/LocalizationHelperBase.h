#pragma once

#include <string>
#include <string_view>

#include "engine/base/Text.h"

namespace game {

// The game's texts in the player's language, by key. A missing one is empty.
class LocalizationHelperBase {
 public:
  static std::string GetText(std::string_view key);
  template <class... Args>
  static std::string FormatText(std::string_view key, const Args&... args) {
    return engine::Format(GetText(key), args...);
  }
};

}  // namespace game
