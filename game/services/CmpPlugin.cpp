#include "game/services/CmpPlugin.h"

#include "engine/base/Log.h"
#include "framework/AndroidPlugin.h"
#include "framework/GlobalContext.h"
#include "game/services/CmpHelper.h"
#include "game/texts/LocalizationHelperBase.h"
#include "platform/ConsentTexts.h"

namespace game {
namespace {

constexpr framework::AndroidPlugin kCmpPlugin("com.brimvel.corvex.cmp.CmpPlugin");
const engine::Registered<CmpPluginReceiver> registeredCmpPluginReceiver;

platform::ConsentTexts ReadTexts() {
  using Texts = LocalizationHelperBase;
  return {.title = Texts::GetText("Consent_Title"),
          .message = Texts::GetText("Consent_Message"),
          .agree = Texts::GetText("Consent_Agree"),
          .refuse = Texts::GetText("Consent_Refuse")};
}

}  // namespace

void CmpPlugin::Initialize() {
  platform::ConsentTexts::SetSource(&ReadTexts);
  if (auto* root = framework::GlobalContext::Instance()) root->ReceiverAnchor().Add<CmpPluginReceiver>();
}

void CmpPlugin::RequestConsent() {
  kCmpPlugin.Tell("requestConsent", "CmpPlugin.RequestConsent: Plugin=null");
}
void CmpPlugin::ShowConsent() {
  kCmpPlugin.Tell("showConsent", "CmpPlugin.ShowConsent: Plugin=null");
}
void CmpPlugin::ShowConsentRevocation() {
  Instance();  // it hears the answer
  kCmpPlugin.Tell("showConsentRevocation", "CmpPlugin.ShowConsentRevocation: Plugin=null");
}
std::string CmpPlugin::FetchConsent() {
  return kCmpPlugin.Ask("fetchConsent", std::string(), "CmpPlugin.FetchConsent: Plugin=null");
}
std::string CmpPlugin::FetchAdditionalConsent() {
  return kCmpPlugin.Ask("fetchAdditionalConsent", std::string(),
                        "CmpPlugin.FetchAdditionalConsent: Plugin=null");
}
bool CmpPlugin::CanRequestAds() {
  return kCmpPlugin.Ask("canRequestAds", false, "CmpPlugin.CanRequestAds: Plugin=null");
}
void CmpPlugin::ResetConsent() {
  kCmpPlugin.Tell("resetConsent", "CmpPlugin.ResetConsent: Plugin=null");
}
bool CmpPlugin::IsPrivacyOptionsRequired() {
  return kCmpPlugin.Ask("isPrivacyOptionsRequired", false, "CmpPlugin.IsPrivacyOptionsRequired: Plugin=null");
}
int CmpPlugin::GetCachedConsentStatus() {
  return kCmpPlugin.Ask("getCachedConsentStatus", 0, "CmpPlugin.GetCachedConsentStatus: Plugin=null");
}

// ---- its answers

engine::HandlerList CmpPluginReceiver::Handlers() {
  using R = CmpPluginReceiver;
  return engine::Handlers<&R::OnConsentLoaded, &R::OnConsentShown, &R::OnConsentReceived,
                          &R::OnConsentFailed>();
}

void CmpPluginReceiver::OnConsentLoaded(const std::string& status) {
  const auto number = engine::ParseNumber<int>(status);
  if (!number) {
    return framework::BvDebug::LogError("CmpPluginReceiver",
                                        "OnConsentLoaded: Error! consentStatusString=" + status);
  }
  CmpHelper::Instance().OnConsentLoaded(static_cast<ConsentStatus>(*number));
}

void CmpPluginReceiver::OnConsentShown() {
  consentFormShown = true;
  CmpHelper::Instance().OnFormShown();
}

void CmpPluginReceiver::OnConsentReceived() {
  CmpHelper::Instance().OnFormEnd("", std::exchange(consentFormShown, false));
}

void CmpPluginReceiver::OnConsentFailed(const std::string& error) {
  framework::BvDebug::LogError("CmpPluginReceiver", "OnConsentFailed: error=" + error);
  CmpHelper::Instance().OnFormEnd(error.empty() ? "unknown" : error, false);
}

}  // namespace game
