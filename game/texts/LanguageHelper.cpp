#include "game/texts/LanguageHelper.h"

#include "engine/base/Device.h"
#include "engine/base/SystemLanguage.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

using engine::SystemLanguage;

std::string AskLocale(std::string_view operation, std::string otherwise) {
  try {
    const auto type = platform::AndroidBridge::FindClass("java.util.Locale");
    if (!type) return otherwise;
    return type->Call<platform::AndroidHandle>("getDefault")->Call<std::string>(operation);
  } catch (const platform::AndroidError&) {
    return otherwise;
  }
}

}  // namespace

std::string LanguageHelper::GetLanguageCode() const {
  return AskLocale("getLanguage", "Error");
}

std::string LanguageHelper::GetISO3Language() const {
  return AskLocale("getISO3Language", "eng");
}

std::string LanguageHelper::GetCountryCode_Android() const {
  return AskLocale("getCountry", "US");
}

std::string LanguageHelper::GetPreferredLanguage() const {
  if (GetISO3Language() == "fil") return "tl";
  const SystemLanguage language = engine::FindSystemLanguage(engine::Device::Current().locale);
  switch (language) {
    case SystemLanguage::Unknown: return GetLanguageCode();
    case SystemLanguage::Belarusian: return "by";
    case SystemLanguage::Hindi: return "en";
    case SystemLanguage::Portuguese: return GetCountryCode_Android() == "BR" ? "pt-br" : "pt";
    case SystemLanguage::ChineseSimplified: return "zh-cn";
    case SystemLanguage::ChineseTraditional: return "zh-tw";
    default: return std::string(CodeOf(language));
  }
}

}  // namespace game
