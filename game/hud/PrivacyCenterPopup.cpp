#include "game/hud/PrivacyCenterPopup.h"

#include "engine/base/Url.h"
#include "framework/ApplicationInfo.h"
#include "framework/EventCenter.h"
#include "framework/HttpRequest.h"
#include "game/popups/PopupEvents.h"
#include "game/services/CmpHelper.h"
#include "game/services/CmpPlugin.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/services/OutsidePages.h"
#include "game/stage/StageEvents.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "platform/Browser.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<PrivacyCenterPopup> registeredPrivacyCenterPopup;

void Log(const std::string& state, const std::string& choice) {
  const float shownTime = BasePopup::SecondsShown();
  Localytics::Log_InteractWithPopUp(state, "privacy_center", choice, "setting_popup", 0, shownTime, "none");
}

std::string Link(const std::string& address, const std::string& label) {
  return "<link=" + address + "><color=#36A800><u>" + label + "</u></color></link>";
}

std::string Describe() {
  const std::string privacy = LocalizationHelperBase::GetText("PrivacyPolicy");
  const std::string terms = LocalizationHelperBase::GetText("TermsOfService");
  const OutsidePages& pages = OutsidePages::Get();
  return LocalizationHelperBase::FormatText("PrivacyCenterPopup_DescriptionBody",
                                            Link(pages.privacyPolicy, privacy),
                                            Link(pages.termsOfService, terms), privacy, terms);
}

}  // namespace

void PrivacyCenterPopup::SetPopupType() {
  popUpType = PopUpType::PrivacyCenter;
}

void PrivacyCenterPopup::OnStart() {
  EventCenter::RegisterEvent<OnClickUrlEvent, &PrivacyCenterPopup::CheckIfSendQRTLog>(this);
}

void PrivacyCenterPopup::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  InitUI();
  StampStartTime();
  BasePopup::ShowPopUp(std::move(onShow), std::move(onClose));
}

void PrivacyCenterPopup::InitUI() {
  Wording::Put(*bodyText, &Describe);
  cmpBtnObj->SetActive(CmpHelper::IsAskedHere());
}

void PrivacyCenterPopup::CheckIfSendQRTLog(OnClickUrlEvent& event) {
  const OutsidePages& pages = OutsidePages::Get();
  if (event.Url == pages.privacyPolicy) {
    Log("confirm", "open_privacypolicy");
    FirebaseHelper::Instance().LogEvent("open_privacy_policy");
  } else if (event.Url == pages.termsOfService) {
    Log("confirm", "open_termsofservice");
    FirebaseHelper::Instance().LogEvent("open_terms_of_service");
  }
}

void PrivacyCenterPopup::OnClickDeleteGameAccountButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("confirm", "open_delete_account");
  const std::string& folder = OutsidePages::Get().dataDeletion;
  platform::Browser::Open((folder.starts_with('/') ? framework::HttpRequest::Backend() : "") + folder +
                          "datadeletionrequest.php?device=Android&application=Nanovale&deviceId=" +
                          engine::PercentEncode(framework::ApplicationInfo::Udid()));
}

void PrivacyCenterPopup::OnClickResetGoogleCMPButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("confirm", "reset_cmp");
  CmpPlugin::ShowConsentRevocation();
}

void PrivacyCenterPopup::OnClickCloseButton() {
  EventCenter::PostEvent<OnClosePopupEvent>();
  Log("close", "close");
  ReturnPopupToPool();
}

}  // namespace game
