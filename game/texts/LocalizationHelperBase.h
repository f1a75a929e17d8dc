#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/base/Text.h"
#include "game/terms/BvLanguage.h"

namespace game {

// The game's texts in the player's language, by key. They stand in `content/texts/localization.csv`.
class LocalizationHelperBase {
 public:
  static constexpr std::string_view DEFAULT_LANGUAGE = "English";

  // A missing text is empty.
  static std::string GetText(std::string_view key);
  static bool HasText(std::string_view key);
  // With its placeholders, {0} and so on, filled in.
  template <class... Args>
  static std::string FormatText(std::string_view key, const Args&... args) {
    const std::string text = GetText(key);
    try {
      return engine::Format(text, args...);
    } catch (const engine::FormatError& error) {
      LogWrongText(key, error.what());
      return text;
    }
  }

  static const std::string& CurrentLanguage();
  // English for one that is no language of the game.
  static BvLanguage GetCurrentBvLanguage();
  static void SetCurrentLanguage(BvLanguage language);
  // As the table of texts has them.
  static const std::vector<std::string>& AvailableLanguageList();
  static bool IsReversingWord();

 private:
  static void LogWrongText(std::string_view key, std::string_view reason);
};

}  // namespace game
