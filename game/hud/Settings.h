#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/services/ParlivoPlugin.h"
#include "game/terms/BvLanguage.h"

namespace game {

// The popup with the player's settings. Each switch is saved and takes effect at once.
class Settings : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Toggle> musicToggle;
  engine::Ref<engine::Toggle> soundToggle;
  engine::Ref<engine::Toggle> tutorialToggle;
  engine::Ref<engine::SceneObject>
      languageListVisibleObj;  // holds a toggle for each language, in their order
  engine::Ref<engine::SceneObject> languageListArrowRt;
  engine::Ref<engine::Label> languageText;
  engine::Ref<engine::Label> versionText;

  static engine::FieldList<Settings> Fields();
  static engine::HandlerList Handlers();

  // The support chat is open, or was a moment ago.
  static bool isUsingParlivo() { return ParlivoPlugin::IsOpen(); }

  void ToggleMusic();
  void ToggleSound();
  void ToggleTutorialArrow();
  // Opens the list of languages, or closes it.
  void OnLanguageButtonClicked();
  void OnLanguageChanged(int languageIndex);

  void OnCreated() override;

 private:
  void InitLanguages();
  void ShowLanguage(BvLanguage language);

  std::vector<engine::Toggle*> languageToggleList;  // by the numbers of the languages
};

}  // namespace game
