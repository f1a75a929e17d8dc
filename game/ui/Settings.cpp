/*
 * Ties three toggles to saved settings. The toggles take the saved values once, at creation;
 * afterwards each handler flips the saved value itself without reading its toggle, then tells
 * those who must act on it.
 */
#include "game/ui/Settings.h"

#include "framework/EventCenter.h"
#include "game/meta/TutorialManager.h"
#include "game/shell/SoundManager.h"
#include "game/tables/save/PlayerPrefsProperties.h"
#include "game/terms/Events.h"

namespace game {
namespace {

using framework::EventCenter;
using Saved = PlayerPrefsProperties;

const engine::Registered<Settings> registered;

// Saves the opposite of the stored value and returns it, so that callers pass on what was saved.
bool Flip(const SavedValue<bool>& setting) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const bool isOn = !setting();
  setting.Set(isOn);
  return isOn;
}

}  // namespace

void Settings::OnCreated() {
  BaseFunctionPopup::OnCreated();
  musicToggle->IsOn = Saved::EnableMusic();
  soundToggle->IsOn = Saved::EnableSound();
  tutorialToggle->IsOn = Saved::EnableTutorialArrow();
}

void Settings::ToggleMusic() {
  const bool isOn = Flip(Saved::EnableMusic);
  // The setting is saved by now, even if no SoundManager exists.
  if (auto* sounds = SoundManager::Instance()) sounds->SetMusic(isOn);
}

void Settings::ToggleSound() {
  Flip(Saved::EnableSound);
  EventCenter::PostEvent<OnSoundToggleUpdateEvent>();
}

void Settings::ToggleTutorialArrow() {
  const bool isOn = Flip(Saved::EnableTutorialArrow);
  EventCenter::PostEvent(ShowPlotGuideArrowEvent{.IsShow = isOn});
  if (auto* tutorial = TutorialManager::Instance()) tutorial->ShowTutorialArrow(isOn);
  EventCenter::PostEvent<ShowCharacterArrowEvent>();
}

}  // namespace game
