#pragma once

#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/services/ParlivoPlugin.h"
#include "game/terms/BvLanguage.h"

namespace game {

// The popup with the player's settings. Each switch is saved and takes effect at once.
class Settings : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Toggle> musicToggle;
  engine::Ref<engine::Toggle> soundToggle;
  engine::Ref<engine::Toggle> vibrationToggle;
  engine::Ref<engine::Toggle> cloudSaveToggle;
  engine::Ref<engine::Toggle> tutorialToggle;
  engine::Ref<engine::Toggle> rewardAdsToggle;
  engine::Ref<engine::SceneObject> m_objDisableStability;
  engine::Ref<engine::ScrollView> m_scrollBtn;  // holds the rows
  engine::Ref<engine::SceneObject>
      languageListVisibleObj;  // holds a toggle for each language, in their order
  engine::Ref<engine::SceneObject> languageListArrowRt;
  engine::Ref<engine::Label> languageText;
  engine::Ref<engine::Label> versionText;
  engine::Ref<engine::SceneObject> rewardAdsInfoCanvas;  // says what the switch for videos does
  engine::Ref<engine::Label> rewardAdsInfoText;
  std::vector<engine::Ref<engine::SceneObject>> googleFeatureHideObjs;

  static engine::FieldList<Settings> Fields();
  static engine::HandlerList Handlers();

  // The support chat is open, or was a moment ago.
  static bool isUsingParlivo() { return ParlivoPlugin::IsOpen(); }
  // True for the chat. Where there is none, the player writes a mail.
  static bool OpenParlivo();

  void ToggleMusic();
  void ToggleSound();
  void ToggleVibrate();
  void ToggleCloudSave();
  void ToggleTutorialArrow();
  void ToggleRewardVideo();
  void DisableStabilityMode();
  void OnClickRvToggleInformationButton();
  void OnClickRvToggleInfoCloseButton();
  // Opens the list of languages, or closes it.
  void OnLanguageButtonClicked();
  void OnLanguageChanged(int languageIndex);
  void OnClickHelpButton();
  void OnClickMoreGamesButton();
  void OnClickPrivacyAndSettingsButton();
  void OnClickDeleteData();
  void OnClickRateButton();
  void OnClickCommunityButton();
  void OnClickShareButton();
  void OnClickRecordButton();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  std::string LogName() const override { return "setting_popup"; }

 private:
  void InitLanguages();
  void ShowLanguage();
  void ShowRows();
  void FitTo(float rowsInView);
  void ShowInformation();
  void SetVisible(bool isVisible);
  // This popup is there again once the other has closed.
  void OpenInstead(PopUpType type);
  void OfferToClearData();

  std::vector<engine::Toggle*> languageToggleList;  // by the numbers of the languages
  int cloudSaveToggleTimes = 0;
};

}  // namespace game
