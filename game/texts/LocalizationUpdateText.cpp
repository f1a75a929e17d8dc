/*
 * Fills the label through the base class, then gives it the current language's font, material and
 * alignment. Styling comes after the text and is skipped unless the settings manager is there and
 * preloaded, so the text does not depend on it.
 */
#include "game/texts/LocalizationUpdateText.h"

#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/LocalizationSettingsManager.h"

namespace game {
namespace {

const engine::Registered<LocalizationUpdateText> registeredLocalizationUpdateText;

void PutOn(const FontMaterial& material, engine::Label& label) {
  label.Outline = material.Outline;
  label.OutlineColor = material.OutlineColor;
  label.ShadowOffset = material.ShadowOffset;
  label.ShadowColor = material.ShadowColor;
}

}  // namespace

void LocalizationUpdateText::UpdateUI() {
  LocalizedLabel::UpdateUI();
  const auto* manager = LocalizationSettingsManager::Instance();
  if (textUI && manager && manager->IsPreload()) Dress(*manager->CurrentLanguageSettings());
}

void LocalizationUpdateText::Dress(const LocalizationSettings& settings) {
  const BvLanguage language = LocalizationHelperBase::GetCurrentBvLanguage();
  const auto own = std::ranges::find(languageFont, language, &CustomizeFront::language);
  textUI->Font = own == languageFont.end() ? settings.languageFont : own->font;

  // Index 2 picks entry 1. For 0 the subtraction wraps to the largest size_t, so the bounds check
  // fails and the label keeps its material.
  const auto index = static_cast<size_t>(customMaterialIndex) - 1;
  if (index < settings.customMaterials.size()) PutOn(settings.customMaterials[index], *textUI);

  // Noted before the first overwrite, so that a change from Arabic to another language can restore
  // it.
  if (!defaultHorizontalAlignment) defaultHorizontalAlignment = textUI->Align;
  const bool isFromRight = settings.language == engine::EnumText(BvLanguage::Arabic);
  textUI->Align = isFromRight ? engine::TextAlign::Right : *defaultHorizontalAlignment;
}

}  // namespace game
