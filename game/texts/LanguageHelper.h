#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// What Android says about the language of the device.
class LanguageHelper : public framework::Singleton<LanguageHelper> {
 public:
  std::string GetLanguageCode() const;         // "en"; "Error" when Android doesn't answer
  std::string GetISO3Language() const;         // "eng"
  std::string GetCountryCode_Android() const;  // "US"
  // The code by which others know the device's language, in small letters: "pt-br".
  std::string GetPreferredLanguage() const;
};

}  // namespace game
