/*
 * Fills the settings popup from the saved values and carries out what its switches and buttons ask
 * for. The switches go through Flip, which turns the saved value over and logs it; the handler
 * then tells whatever else must react. OnCreated does what is needed once, while ShowRows runs at
 * each enabling and whenever the set of rows may have changed. The privacy, rating, community and
 * deletion buttons hide this popup instead of closing it, so that it can come back.
 */
#include "game/hud/Settings.h"

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "framework/AlertViewHelper.h"
#include "framework/CorvexApi.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "framework/GlobalContext.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdsEvents.h"
#include "game/cloudsave/GooglePlayLogin.h"
#include "game/hud/DeleteData.h"
#include "game/hud/Sharing.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupAnimationController.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/services/MailPlugin.h"
#include "game/services/OutsidePages.h"
#include "game/services/PerUserSLED.h"
#include "game/shop/ShopEvents.h"
#include "game/sounds/SoundEvents.h"
#include "game/sounds/SoundManager.h"
#include "game/store/StoreEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"
#include "game/texts/Wording.h"
#include "game/tutorial/TutorialEvents.h"
#include "game/tutorial/TutorialManager.h"
#include "platform/Browser.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::GlobalContext;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<Settings> registeredSettings;

constexpr int kMostRowsInView = 6;
constexpr float kRowHeight = 104;
constexpr float kRowSpacing = 16;
constexpr int kPressesToClearData = 20;

void Log(const std::string& choice, const std::string& value = "none", const std::string& event = {}) {
  const float shownTime = BasePopup::SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", "setting_popup", choice, "mainmenu", 0, shownTime, value);
  if (!event.empty()) FirebaseHelper::Instance().LogEvent(event);
}

// The new state comes from the saved value, not from the toggle on screen, so OnCreated and
// ShowRows have to set IsOn from the same values or the two drift apart. With music saved as true,
// a press saves false, logs "False" and returns false for the caller to apply.
bool Flip(const SavedValue<bool>& setting, const std::string& choice, const std::string& event) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const bool isOn = !setting();
  setting.Set(isOn);
  Log(choice, isOn ? "True" : "False", event);
  return isOn;
}

// As players quote it when they ask for help: program, build, and the configuration in force.
std::string DescribeVersion() {
  // With 1.2, 30 and 7 this gives 1.2(30)7; nothing stands between the bracket and the flight
  // number.
  return engine::Format("{0}({1}){2}", engine::Device::Current().applicationVersion,
                        GlobalContext::Environment().bundleVersion, GlobalContext::Flight().FlightNumber());
}

// Without an account no other device of his finds the copy.
std::string DescribeCloud() {
  const std::string name = LocalizationHelperBase::GetText("SaveInTheCloud");
  if (GooglePlayLogin::Instance().IsLogin()) return name;
  return name + "\n<size=30><color=#6B5C68>" + LocalizationHelperBase::GetText("NotSignedIn") +
         "</color></size>";
}

void WriteMail() {
  const OutsidePages& pages = OutsidePages::Get();
  if (MailPlugin::Send(pages.supportSubject, pages.supportAddress)) {
    UIManager::Instance()->OpenCommonPopup(
        LocalizationHelperBase::FormatText("MissingEmailApp", pages.supportAddress),
        MessageType::EmailAppRequired);
  } else {
    framework::AlertViewHelper::Instance().ShowAlertView(
        LocalizationHelperBase::GetText("AppName"),
        LocalizationHelperBase::FormatText("NoMailAppText", pages.supportAddress),
        LocalizationHelperBase::GetText("Ok"));
  }
}

}  // namespace

engine::FieldList<Settings> Settings::Fields() {
  using S = Settings;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&S::canvasGroup, &S::musicToggle, &S::soundToggle, &S::vibrationToggle,
                        &S::cloudSaveToggle, &S::tutorialToggle, &S::rewardAdsToggle,
                        &S::m_objDisableStability, &S::m_scrollBtn, &S::languageListVisibleObj,
                        &S::languageListArrowRt, &S::languageText, &S::versionText, &S::rewardAdsInfoCanvas,
                        &S::rewardAdsInfoText, &S::googleFeatureHideObjs>();
}

engine::HandlerList Settings::Handlers() {
  using S = Settings;
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&S::ToggleMusic, &S::ToggleSound, &S::ToggleVibrate, &S::ToggleCloudSave,
                          &S::ToggleTutorialArrow, &S::ToggleRewardVideo, &S::DisableStabilityMode,
                          &S::OnClickRvToggleInformationButton, &S::OnClickRvToggleInfoCloseButton,
                          &S::OnLanguageButtonClicked, &S::OnLanguageChanged, &S::OnClickHelpButton,
                          &S::OnClickMoreGamesButton, &S::OnClickPrivacyAndSettingsButton,
                          &S::OnClickDeleteData, &S::OnClickRateButton, &S::OnClickCommunityButton,
                          &S::OnClickShareButton, &S::OnClickRecordButton>();
}

void Settings::OnCreated() {
  BaseFunctionPopup::OnCreated();
  musicToggle->IsOn = Saved::EnableMusic();
  soundToggle->IsOn = Saved::EnableSound();
  vibrationToggle->IsOn = Saved::EnableVibrate();
  cloudSaveToggle->IsOn = Saved::EnableCloudSave();
  tutorialToggle->IsOn = Saved::EnableTutorialArrow();
  versionText->Text = DescribeVersion();
  for (const auto& other : googleFeatureHideObjs) other->SetActive(!EnableFeatureTable::GoogleFeatureMode());
  InitLanguages();
  ShowInformation();
  // The text is put together in code, so it has to be built again when the language changes.
  EventCenter::RegisterEvent<LocalizationUpdateEvent, &Settings::ShowInformation>(this);
  // What comes with a pack may be a game without advertisements.
  EventCenter::RegisterEvent<OnBuyStarterPackEvent>({this, [this](auto&) { ShowRows(); }});
  EventCenter::RegisterEvent<OnBuyResourcePackEvent>({this, [this](auto&) { ShowRows(); }});
}

void Settings::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  ShowRows();
}

void Settings::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  FirebaseHelper::Instance().LogEvent("close_setting");
}

// ---- rows

// Whoever plays without advertisements may do without the videos, too.
void Settings::ShowRows() {
  rewardAdsToggle->IsOn = Saved::EnableRvAd();
  rewardAdsToggle->Owner().Parent()->SetActive(Saved::HasNoAds());
  engine::SceneObject& cloudRow = *cloudSaveToggle->Owner().Parent();
  cloudRow.SetActive(EnableFeatureTable::EnableBvCloudSave());
  Wording::Put(*cloudRow.FindChild("Text")->Find<engine::Label>(), &DescribeCloud);
  m_objDisableStability->SetActive(PerUserSLED::bCanUserOptOut());
  // The count has to follow the SetActive calls above, or the popup would be sized for the former
  // set of rows. Eight active rows turn scrolling on and give a height for six; five turn it off
  // and give a height for five.
  const auto& rows = m_scrollBtn->Content->Owner().Children();
  const auto num = std::ranges::count_if(rows, [](const auto& row) { return row->IsActiveSelf(); });
  m_scrollBtn->Vertical = num > kMostRowsInView;
  FitTo(static_cast<float>(std::min<int64_t>(num, kMostRowsInView)));
}

// The popup is no higher than its rows need.
void Settings::FitTo(float rowsInView) {
  auto* view = m_scrollBtn->Find<engine::Rect>();
  // There is one gap fewer than there are rows: three rows take 3 * 120 - 16 = 344, and six take
  // 704.
  const float height = rowsInView * (kRowHeight + kRowSpacing) - kRowSpacing;
  // The popup changes by as much as the view does, so a second call with the same count alters
  // nothing. The view must still have its old height here: going from 704 to 344 takes 360 off the
  // popup.
  Find<engine::Rect>()->Size.y += height - view->Size.y;
  view->Size.y = height;
}

void Settings::ToggleMusic() {
  const bool isOn = Flip(Saved::EnableMusic, "toggle_music", "music_toggle");
  if (auto* sounds = SoundManager::Instance()) sounds->SetMusic(isOn);
}

void Settings::ToggleSound() {
  Flip(Saved::EnableSound, "toggle_sound", "sound_toggle");
  // The event is posted without the new state, so the saved value must be up to date before it
  // goes out.
  EventCenter::PostEvent<OnSoundToggleUpdateEvent>();
}

void Settings::ToggleVibrate() {
  Flip(Saved::EnableVibrate, "toggle_vibrate", "vibrate_toggle");
}

void Settings::ToggleCloudSave() {
  // The counter is compared before it grows, so the first twenty presses only flip the switch, and
  // the next one finds 20 and brings the alert as well. Cancel sets the counter back to 0, and
  // another round can begin.
  if (cloudSaveToggleTimes == kPressesToClearData) OfferToClearData();
  Flip(Saved::EnableCloudSave, "toggle_cloud", "cloud_toggle");
  ++cloudSaveToggleTimes;
}

void Settings::ToggleTutorialArrow() {
  const bool isOn = Flip(Saved::EnableTutorialArrow, "toggle_tutorial", "tutorailArrow_toggle");
  EventCenter::PostEvent(ShowPlotGuideArrowEvent{.IsShow = isOn});
  if (auto* tutorial = TutorialManager::Instance()) tutorial->ShowTutorialArrow(isOn);
  EventCenter::PostEvent<ShowCharacterArrowEvent>();
}

void Settings::ToggleRewardVideo() {
  Flip(Saved::EnableRvAd, "toggle_rv", "rv_toggle");
  EventCenter::PostEvent<OnUpdateRvToggle>();
}

void Settings::DisableStabilityMode() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // Asked again at the press, as the answer may have changed since ShowRows last set the row. In
  // that case nothing is switched off or logged.
  if (!PerUserSLED::bCanUserOptOut()) return;
  PerUserSLED::DisableStabilityMode();
  ShowRows();
  Log("disable_stability_mode", "False", "stability_mode_off");
}

// For the support, who tell a player of it whose save can't be mended.
void Settings::OfferToClearData() {
  framework::AlertViewHelper::Instance().ShowAlertView(
      "Alert !!", "This Action Will Clean All Game Data And Can Never Recover Back !!", "Clear Data",
      engine::Callback<>(this, [this] { DeleteData::ClearAndQuit(*this); }), "Cancel",
      engine::Callback<>(this, [this] { cloudSaveToggleTimes = 0; }));
}

// ---- what the switch for videos does

void Settings::ShowInformation() {
  const auto point = [](const char* key) { return "•  " + LocalizationHelperBase::GetText(key); };
  rewardAdsInfoText->Text = "<font-weight=300>" + point("RvToggleEnabledInfo") + "\n\n" +
                            point("RvToggleDisabledInfo") + "<sprite=0></font-weight>";
}

void Settings::OnClickRvToggleInformationButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  rewardAdsInfoCanvas->SetActive(true);
  Log("show_rv_toggle_info");
}

void Settings::OnClickRvToggleInfoCloseButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  rewardAdsInfoCanvas->SetActive(false);
  Log("close_rv_toggle_info");
}

// ---- languages

void Settings::InitLanguages() {
  // A toggle's position in this list is the number of its language: OnLanguageChanged turns the
  // index into a BvLanguage, and ShowLanguage finds the current toggle by it. If the order in the
  // scene and the enum differ, a press picks the wrong language.
  languageToggleList = languageListVisibleObj->FindAll<engine::Toggle>(true);
  for (size_t i = 0; i < languageToggleList.size(); ++i) {
    // The index is copied into each handler, since the loop variable is long gone when a toggle is
    // pressed.
    languageToggleList[i]->OnClick() += {this, [this, i] { OnLanguageChanged(static_cast<int>(i)); }};
  }
  ShowLanguage();
  EventCenter::RegisterEvent<LocalizationUpdateEvent, &Settings::ShowLanguage>(this);
}

void Settings::ShowLanguage() {
  const auto language = static_cast<size_t>(LocalizationHelperBase::GetCurrentBvLanguage());
  // For a language without a toggle at() throws, so the list must be filled first, as
  // InitLanguages does before it calls this or registers it for updates.
  engine::Toggle* chosen = languageToggleList.at(language);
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
  // Closes the list by the button's own handler, which turns the state over; this relies on the
  // list being open when a language is picked.
  OnLanguageButtonClicked();
  Log("change_language", engine::EnumText(language), "change_language");
  // Picking the language already in force still closes the list and is logged, but sets nothing.
  if (language == LocalizationHelperBase::GetCurrentBvLanguage()) return;
  LocalizationHelperBase::SetCurrentLanguage(language);
}

// ---- ways to the outside

bool Settings::OpenParlivo() {
  // The chat needs both the feature and a plugin that is ready. If either is missing, the player
  // is sent to mail and the caller gets false, which OnClickHelpButton logs as "help_email".
  if (!EnableFeatureTable::EnableParlivo() || !ParlivoPlugin::IsInit()) {
    WriteMail();
    return false;
  }
  if (auto* sounds = SoundManager::Instance()) {
    // Music and sound are silenced for the chat without touching the saved settings, so the
    // player's choice is still there when it closes. The callback looks the manager up anew, as
    // the one found here may be gone by then.
    sounds->SetMusic(false);
    sounds->SetSound(false);
  }
  ParlivoPlugin::OpenParlivo([] {
    if (auto* sounds = SoundManager::Instance()) {
      sounds->CheckIfPlayMusic();
      sounds->CheckIfPlaySound();
    }
  });
  return true;
}

void Settings::OnClickHelpButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const std::string choice = OpenParlivo() ? "parlivo" : "help_email";
  Log(choice, "none", choice);
}

void Settings::OnClickMoreGamesButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  platform::Browser::Open(framework::CorvexApi::Instance().GetMoreGameURL());
  Log("more_games", "none", "more_games");
}

void Settings::SetVisible(bool isVisible) {
  if (animationController->animator) animationController->animator->SetEnabled(false);
  // Alpha alone would leave an unseen popup that still takes presses, so the other two change with
  // it.
  canvasGroup->Alpha = isVisible ? 1 : 0;
  canvasGroup->Interactable = isVisible;
  canvasGroup->BlocksTouches = isVisible;
}

void Settings::OnClickPrivacyAndSettingsButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("open_privacy_center", "none", "open_privacy_center");
  OpenInstead(PopUpType::PrivacyCenter);
}

void Settings::OpenInstead(PopUpType type) {
  SetVisible(false);
  BasePopup::StampClickOpenTime();
  // The popup stays alive behind the other one, with its events still registered, and the callback
  // makes it visible and usable again. Without that callback it would remain open but unseen.
  UIManager::Instance()->OpenPopUp(type, {}, {this, [this] { SetVisible(true); }});
}

void Settings::OnClickRateButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("open_rateme");
  OpenInstead(PopUpType::RateMe);
}

void Settings::OnClickCommunityButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("open_community", "none", "open_community");
  OpenInstead(PopUpType::Community);
}

void Settings::OnClickShareButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // Logged before sharing, because that closes the popup and the log includes how long it was
  // shown.
  Log("share_picture");
  Sharing::SharePicture();
}

void Settings::OnClickRecordButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("record_video");
  Sharing::RecordVideo();
}

void Settings::OnClickDeleteData() {
  OpenInstead(PopUpType::DeleteData);
  Log("open_deleteData");
}

namespace {

const MenuEntry settingsEntry{{.name = "Settings",
                               .opens = PopUpType::Settings,
                               .side = MenuButton::Side::Corner,
                               .logName = "open_settings",
                               .isMilestone = true}};

}  // namespace

}  // namespace game
