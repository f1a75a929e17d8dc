#pragma once

#include <string_view>

#include "engine/base/Enumeration.h"

namespace engine {

// The languages of devices that the program can tell apart.
enum class SystemLanguage {
  Afrikaans,
  Arabic,
  Basque,
  Belarusian,
  Bulgarian,
  Catalan,
  Chinese,
  Czech,
  Danish,
  Dutch,
  English,
  Estonian,
  Faroese,
  Finnish,
  French,
  German,
  Greek,
  Hebrew,
  Hungarian,
  Icelandic,
  Indonesian,
  Italian,
  Japanese,
  Korean,
  Latvian,
  Lithuanian,
  Norwegian,
  Polish,
  Portuguese,
  Romanian,
  Russian,
  SerboCroatian,
  Slovak,
  Slovenian,
  Spanish,
  Swedish,
  Thai,
  Turkish,
  Ukrainian,
  Vietnamese,
  ChineseSimplified,
  ChineseTraditional,
  Unknown,
  Hindi,
};

// That of a locale, "pt-BR".
SystemLanguage FindSystemLanguage(std::string_view locale);
// Its two letters, with the script's region for Chinese: "zh-CN". Empty for `Unknown`.
std::string_view CodeOf(SystemLanguage language);

}  // namespace engine
