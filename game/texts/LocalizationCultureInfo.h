#pragma once

#include <string>

#include "engine/base/DateTime.h"

namespace game {

// How the speakers of a language in one country write things.
struct CultureInfo {
  std::string code;  // "pt-BR"

  // The date with the time, short.
  std::string Format(const engine::DateTime& date) const;
};

class LocalizationCultureInfo {
 public:
  // Those of the current language; English ones for a language that the game doesn't know.
  static std::string GetCurrentCountryCode();
  static CultureInfo GetCurrentCultureInfo() { return {GetCurrentCountryCode()}; }
};

}  // namespace game
