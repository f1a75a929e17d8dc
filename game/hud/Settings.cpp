#include "game/hud/Settings.h"

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "framework/GlobalContext.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/sounds/SoundEvents.h"
#include "game/sounds/SoundManager.h"
#include "game/store/StoreEvents.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/tutorial/TutorialEvents.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::GlobalContext;
using Saved = PlayerPrefsProperties;

const engine::Registered<Settings> registeredSettings;

void Log(const std::string& choice, const std::string& value, const std::string& event) {
  const float shownTime = static_cast<float>(engine::Clock::RealSeconds()) - BasePopup::startTime();
  Localytics::Log_InteractWithPopUp("confirm", "setting_popup", choice, "mainmenu", 0, shownTime, value);
  FirebaseHelper::Instance().LogEvent(event);
}

bool Flip(const SavedValue<bool>& setting, const std::string& choice, const std::string& event) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const bool isOn = !setting();
  setting.Set(isOn);
  Log(choice, isOn ? "True" : "False", event);
  return isOn;
}

// As players quote it when they ask for help: program, build, and the configuration in force.
std::string DescribeVersion() {
  return engine::Format("{0}({1}){2}", engine::Device::Current().applicationVersion,
                        GlobalContext::Environment().bundleVersion, GlobalContext::Flight().FlightNumber());
}

}  // namespace

engine::FieldList<Settings> Settings::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&Settings::musicToggle, &Settings::soundToggle, &Settings::tutorialToggle,
                        &Settings::languageListVisibleObj, &Settings::languageListArrowRt,
                        &Settings::languageText, &Settings::versionText>();
}

engine::HandlerList Settings::Handlers() {
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&Settings::ToggleMusic, &Settings::ToggleSound, &Settings::ToggleTutorialArrow,
                          &Settings::OnLanguageButtonClicked, &Settings::OnLanguageChanged>();
}

void Settings::OnCreated() {
  BaseFunctionPopup::OnCreated();
  musicToggle->IsOn = Saved::EnableMusic();
  soundToggle->IsOn = Saved::EnableSound();
  tutorialToggle->IsOn = Saved::EnableTutorialArrow();
  versionText->Text = DescribeVersion();
  InitLanguages();
}

// ---- switches

void Settings::ToggleMusic() {
  const bool isOn = Flip(Saved::EnableMusic, "toggle_music", "music_toggle");
  if (auto* sounds = SoundManager::Instance()) sounds->SetMusic(isOn);
}

void Settings::ToggleSound() {
  Flip(Saved::EnableSound, "toggle_sound", "sound_toggle");
  EventCenter::PostEvent<OnSoundToggleUpdateEvent>();
}

void Settings::ToggleTutorialArrow() {
  const bool isOn = Flip(Saved::EnableTutorialArrow, "toggle_tutorial", "tutorailArrow_toggle");
  EventCenter::PostEvent(ShowPlotGuideArrowEvent{.IsShow = isOn});
  if (auto* tutorial = TutorialManager::Instance()) tutorial->ShowTutorialArrow(isOn);
  EventCenter::PostEvent<ShowCharacterArrowEvent>();
}

// ---- languages

void Settings::InitLanguages() {
  languageToggleList = languageListVisibleObj->FindAll<engine::Toggle>(true);
  for (size_t i = 0; i < languageToggleList.size(); ++i) {
    languageToggleList[i]->OnClick() += {this, [this, i] { OnLanguageChanged(static_cast<int>(i)); }};
  }
  ShowLanguage(LocalizationHelperBase::GetCurrentBvLanguage());
}

void Settings::ShowLanguage(BvLanguage language) {
  engine::Toggle* chosen = languageToggleList.at(static_cast<size_t>(language));
  chosen->Set(true);
  languageText->Text = chosen->Owner().FindBelow<engine::Label>(true)->Text;
}

void Settings::OnLanguageButtonClicked() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const bool isOpen = !languageListVisibleObj->IsActiveSelf();
  languageListVisibleObj->SetActive(isOpen);
  languageListArrowRt->SetLocalAngles({0, 0, isOpen ? 180.0f : 0.0f});
}

void Settings::OnLanguageChanged(int languageIndex) {
  const auto language = static_cast<BvLanguage>(languageIndex);
  OnLanguageButtonClicked();
  Log("change_language", engine::EnumText(language), "change_language");
  if (language == LocalizationHelperBase::GetCurrentBvLanguage()) return;
  LocalizationHelperBase::SetCurrentLanguage(language);
  ShowLanguage(language);
}

namespace {

const MenuEntry settingsEntry{{.name = "Settings",
                               .opens = PopUpType::Settings,
                               .side = MenuButton::Side::Corner,
                               .logName = "open_settings"}};

}  // namespace

}  // namespace game
