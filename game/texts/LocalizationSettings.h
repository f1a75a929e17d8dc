#pragma once

#include <string>
#include <vector>

#include "engine/base/WrittenTypes.h"

namespace game {

// What lies around the letters of a text.
struct FontMaterial {
  float Outline = 0;
  engine::Color OutlineColor{0, 0, 0, 1};
  glm::vec2 ShadowOffset{0};
  engine::Color ShadowColor{0, 0, 0, 0};

  static auto Fields() {
    return engine::Fields<&FontMaterial::Outline, &FontMaterial::OutlineColor, &FontMaterial::ShadowOffset,
                          &FontMaterial::ShadowColor>();
  }
};

// How texts look in one language: `content/settings/languages/`.
struct LocalizationSettings {
  std::string language;                       // a name of BvLanguage
  std::string languageFont = "Quicksand";     // the family of its letters, as far as it has them
  std::vector<FontMaterial> customMaterials;  // for texts that ask for one by its number

  static auto Fields() {
    return engine::Fields<&LocalizationSettings::language, &LocalizationSettings::languageFont,
                          &LocalizationSettings::customMaterials>();
  }
};

}  // namespace game
