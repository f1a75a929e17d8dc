#pragma once

#include "game/terms/BvLanguage.h"
#include "game/texts/LocalizedLabel.h"

namespace game {

struct LocalizationSettings;

// A font for one language, in place of the language's own.
struct CustomizeFront {
  BvLanguage language = BvLanguage::English;
  std::string font;

  static auto Fields() { return engine::Fields<&CustomizeFront::language, &CustomizeFront::font>(); }
};

// Texts one behind the other, on a label that looks as the language wants it: with its letters, and at the
// right side where one reads from there.
class LocalizationUpdateText : public LocalizedLabel {
 public:
  std::vector<std::string> stringKey;
  std::vector<CustomizeFront> languageFont;
  int customMaterialIndex = 0;  // counted from 1; 0 for none

  static auto Fields() {
    return LocalizedLabel::Fields() +
           engine::Fields<&LocalizationUpdateText::stringKey, &LocalizationUpdateText::languageFont,
                          &LocalizationUpdateText::customMaterialIndex>();
  }

  std::vector<std::string> Keys() const override { return stringKey; }
  void UpdateUI() override;

 private:
  void Dress(const LocalizationSettings& settings);

  std::optional<engine::TextAlign> defaultHorizontalAlignment;
};

}  // namespace game
