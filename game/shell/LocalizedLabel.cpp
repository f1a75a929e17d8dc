/*
 * Keeps a label in the current language: its text is rebuilt when the component is enabled under
 * another language than the last time, and on each update event while it stays enabled.
 */
#include "game/shell/LocalizedLabel.h"

#include "framework/EventCenter.h"
#include "game/shell/LocalizationHelperBase.h"
#include "game/terms/Events.h"

namespace game {

void LocalizedLabel::OnEnabled() {
  if (!textUI) textUI = Find<engine::Label>();
  const std::string& language = LocalizationHelperBase::CurrentLanguage();
  if (lastLanguage != language) UpdateUI();
  lastLanguage = language;
  framework::EventCenter::RegisterEvent<LocalizationUpdateEvent, &LocalizedLabel::UpdateUI>(this);
}

void LocalizedLabel::OnDisabled() {
  framework::EventCenter::UnregisterEvent<LocalizationUpdateEvent, &LocalizedLabel::UpdateUI>(this);
}

std::string LocalizedLabel::FindText(const std::string& key) {
  return LocalizationHelperBase::HasText(key) ? LocalizationHelperBase::GetText(key) : key;
}

void LocalizedLabel::Show(std::string text) {
  // An empty text or a missing label changes nothing, defaultString included.
  if (text.empty() || !textUI) return;
  defaultString = std::move(text);
  textUI->Text = defaultString;
}

}  // namespace game
