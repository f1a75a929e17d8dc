/*
 * Joins the texts of a label's keys, and does so again on each LocalizationUpdateEvent while the
 * component is enabled. OnEnabled also updates when the language differs from the one noted at the
 * last enabling.
 */
#include "game/texts/LocalizedLabel.h"

#include "framework/EventCenter.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"

namespace game {

void LocalizedLabel::OnEnabled() {
  const std::string& language = LocalizationHelperBase::CurrentLanguage();
  if (lastLanguage != language) UpdateUI();
  lastLanguage = language;
  // A pointer to a virtual member still dispatches by the object, so the event runs a subclass's
  // override.
  framework::EventCenter::RegisterEvent<LocalizationUpdateEvent, &LocalizedLabel::UpdateUI>(this);
}

void LocalizedLabel::OnDisabled() {
  framework::EventCenter::UnregisterEvent<LocalizationUpdateEvent, &LocalizedLabel::UpdateUI>(this);
}

// An empty text leaves the label as it is.
void LocalizedLabel::UpdateUI() {
  if (!textUI) textUI = Find<engine::Label>();
  std::string text;
  for (const std::string& key : Keys()) {
    text += LocalizationHelperBase::HasText(key) ? LocalizationHelperBase::GetText(key) : key;
  }
  if (text.empty() || !textUI) return;
  defaultString = std::move(text);
  textUI->Text = defaultString;
}

}  // namespace game
