#include "game/texts/LocalizationCultureInfo.h"

#include <unicode/udat.h>

#include <array>
#include <memory>

#include "engine/base/Utf.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

// In the order of BvLanguage.
constexpr std::array kCountryCodes{"en-US", "ar-SA", "ru-RU", "pt-BR",  "nl-BE", "fr-CA", "de-DE", "id-ID",
                                   "it-IT", "ja-JP", "ko-KR", "pl-PL",  "es-MX", "sv-SE", "th-TH", "tr-TR",
                                   "vi-VN", "fi-FI", "nb-NO", "fil-PH", "hi-IN", "ms-MY", "zh-CN", "zh-TW"};

}  // namespace

std::string CultureInfo::Format(const engine::DateTime& date) const {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<UDateFormat, decltype(&udat_close)> format(
      udat_open(UDAT_SHORT, UDAT_SHORT, code.c_str(), u"GMT", -1, nullptr, 0, &error), &udat_close);
  // The date is written as it stands, in whatever zone it was meant.
  const double milliseconds =
      (date.WithZone(engine::DateTime::Zone::Utc) - engine::DateTime::UnixEpoch()).TotalMilliseconds();
  std::array<char16_t, 64> text{};
  const int length = udat_format(format.get(), milliseconds, text.data(), text.size(), nullptr, &error);
  return U_SUCCESS(error) ? engine::ToUtf8({text.data(), static_cast<size_t>(length)}) : date.Format();
}

std::string LocalizationCultureInfo::GetCurrentCountryCode() {
  return kCountryCodes[static_cast<size_t>(LocalizationHelperBase::GetCurrentBvLanguage())];
}

}  // namespace game
