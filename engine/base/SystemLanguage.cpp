/*
 * Translates between locale codes and languages by one table, searched from the front in both
 * directions. Since the first fitting row wins, the order of the rows matters: ChineseTraditional
 * is written as "zh-TW", though four codes are read as it, and "zh" is read as ChineseSimplified
 * because that row stands before the one for Chinese, which serves only for writing.
 */
#include "engine/base/SystemLanguage.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

// The first code of a language is its own, the others are read as well.
constexpr std::pair<std::string_view, SystemLanguage> kCodes[] = {
    {"af", SystemLanguage::Afrikaans},
    {"ar", SystemLanguage::Arabic},
    {"eu", SystemLanguage::Basque},
    {"be", SystemLanguage::Belarusian},
    {"bg", SystemLanguage::Bulgarian},
    {"ca", SystemLanguage::Catalan},
    {"zh-CN", SystemLanguage::ChineseSimplified},
    {"zh-TW", SystemLanguage::ChineseTraditional},
    {"zh-HK", SystemLanguage::ChineseTraditional},
    {"zh-MO", SystemLanguage::ChineseTraditional},
    {"zh-Hant", SystemLanguage::ChineseTraditional},
    {"zh", SystemLanguage::ChineseSimplified},
    {"zh", SystemLanguage::Chinese},
    {"cs", SystemLanguage::Czech},
    {"da", SystemLanguage::Danish},
    {"nl", SystemLanguage::Dutch},
    {"en", SystemLanguage::English},
    {"et", SystemLanguage::Estonian},
    {"fo", SystemLanguage::Faroese},
    {"fi", SystemLanguage::Finnish},
    {"fr", SystemLanguage::French},
    {"de", SystemLanguage::German},
    {"el", SystemLanguage::Greek},
    {"he", SystemLanguage::Hebrew},
    {"iw", SystemLanguage::Hebrew},
    {"hu", SystemLanguage::Hungarian},
    {"is", SystemLanguage::Icelandic},
    {"id", SystemLanguage::Indonesian},
    {"in", SystemLanguage::Indonesian},
    {"it", SystemLanguage::Italian},
    {"ja", SystemLanguage::Japanese},
    {"ko", SystemLanguage::Korean},
    {"lv", SystemLanguage::Latvian},
    {"lt", SystemLanguage::Lithuanian},
    {"nb", SystemLanguage::Norwegian},
    {"no", SystemLanguage::Norwegian},
    {"nn", SystemLanguage::Norwegian},
    {"pl", SystemLanguage::Polish},
    {"pt", SystemLanguage::Portuguese},
    {"ro", SystemLanguage::Romanian},
    {"ru", SystemLanguage::Russian},
    {"sh", SystemLanguage::SerboCroatian},
    {"sr", SystemLanguage::SerboCroatian},
    {"hr", SystemLanguage::SerboCroatian},
    {"bs", SystemLanguage::SerboCroatian},
    {"sk", SystemLanguage::Slovak},
    {"sl", SystemLanguage::Slovenian},
    {"es", SystemLanguage::Spanish},
    {"sv", SystemLanguage::Swedish},
    {"th", SystemLanguage::Thai},
    {"tr", SystemLanguage::Turkish},
    {"uk", SystemLanguage::Ukrainian},
    {"vi", SystemLanguage::Vietnamese},
    {"hi", SystemLanguage::Hindi},
};

}  // namespace

// Looks for the whole locale first and then calls itself with the last part cut off, until a row
// fits or no dash is left: "pt-BR" becomes "pt", and "zh-Hans-CN" goes through "zh-Hans" to "zh".
// Codes are compared exactly, so "PT" and "pt_BR" give Unknown, as does an empty text.
SystemLanguage FindSystemLanguage(std::string_view locale) {
  const auto found = std::ranges::find(kCodes, locale, &std::pair<std::string_view, SystemLanguage>::first);
  if (found != std::end(kCodes)) return found->second;
  // Searched from the end, so that the longest known code wins; cut at its first dash,
  // "zh-Hant-HK" would be read as ChineseSimplified.
  const size_t dash = locale.rfind('-');  // "zh-Hant-HK" is written in the signs of "zh-Hant"
  return dash == std::string_view::npos ? SystemLanguage::Unknown
                                        : FindSystemLanguage(locale.substr(0, dash));
}

// Of several codes for a language the first row counts, so Norwegian gives "nb" and Hebrew "he".
// The view points to a literal and stays valid.
std::string_view CodeOf(SystemLanguage language) {
  const auto found =
      std::ranges::find(kCodes, language, &std::pair<std::string_view, SystemLanguage>::second);
  return found == std::end(kCodes) ? std::string_view() : found->first;
}

}  // namespace engine
