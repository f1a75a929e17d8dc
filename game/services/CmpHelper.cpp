#include "game/services/CmpHelper.h"

#include <algorithm>

#include "analytics/ZephraCloud.h"
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/base/Text.h"
#include "engine/net/Reachability.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/EventCenter.h"
#include "framework/GeoHelper.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "framework/SaveDataHelper.h"
#include "framework/SceneObjectApi.h"
#include "framework/StringApi.h"
#include "game/services/CmpPlugin.h"
#include "game/services/ConsentEvents.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/ServiceSettings.h"

namespace game {
namespace {

using engine::Clock;
using engine::DateTime;
using framework::EventCenter;
using framework::GlobalContext;
using framework::SaveDataHelper;

constexpr const char* CMP_IS_CONSENT = "CmpIsConsent";
constexpr const char* CMP_CONSENT_DATE = "CmpConsentDate";
constexpr const char* CMP_CHOICE = "CmpChoice";
constexpr const char* CMP_POPUP_SHOWN = "CmpPopupShown";

template <class T>
T ReadConfig(const char* key, const T& otherwise) {
  const auto& environment = GlobalContext::Environment();
  const ServiceSettings settings(environment.cmpFlightTable, environment.cmpFlightColumn);
  return settings.GetIfThere(key, otherwise, kCounts);
}

DateTime DecisionDate() {
  return SaveDataHelper::Instance().Get(CMP_CONSENT_DATE, DateTime::Min());
}

void TellOptOut() {
  EventCenter::PostEvent(OnConsentEvent{.IsPersonalised = false});
}
const framework::Hears<framework::OnOptOutEvent, &TellOptOut> tellsOptOut;

}  // namespace

bool CmpHelper::EnableCmpHelper() {
  return EnableFeatureTable::EnableCmpHelper();
}

std::vector<std::string> CmpHelper::EuCountryGeoList() {
  const std::string list = ReadConfig<std::string>(
      "euCountryGeoList",
      "us,at,be,bg,hr,cy,cz,dk,ee,fi,fr,de,gr,hu,is,ie,it,lv,li,lt,lu,mt,nl,no,pl,pt,ro,sk,si,es,se,gb");
  return framework::StringApi::SplitToList<std::string>(list, ',', engine::EmptyParts::Drop);
}

bool CmpHelper::IsAskedHere() {
  if (!EnableCmpHelper()) return false;
  const std::string& known = framework::GeoHelper::Instance().CountryCode();
  const std::string country =
      engine::ToLower(known.empty() ? framework::DeviceInfoUtility::Instance().GetRegion() : known);
  const std::vector<std::string> countries = EuCountryGeoList();
  return countries.empty() || std::ranges::count(countries, country) > 0;
}

// ---- asking

void CmpHelper::Init(Callback callback) {
  isEnded_ = false;
  callbacks_.push_back(std::move(callback));
  RequestConsent();
  framework::SceneObjectApi::DelayCallback(GlobalContext::Instance(), ReadConfig("CmpTimeoutSec", 5.0f),
                                           [] { Instance().End(); });
}

void CmpHelper::RequestConsent() {
  // Where nobody had to be asked, he may have come from there meanwhile.
  const bool hasAgreed =
      CmpChoice() == "consent" && SaveDataHelper::Instance().GetBool(CMP_IS_CONSENT, false);
  SetOpt(!EnableCmpHelper() || hasAgreed || ReadConfig("DefaultConsent", false));
  EventCenter::PostEvent(OnDoNotSellEvent{.DoNotSell = ReadConfig("DefaultDoNotSell", false)});
  if (!EnableCmpHelper() || !engine::IsOnline()) return End();
  step_ = ConsentRequestStep::Requesting;
  CmpPlugin::Instance().RequestConsent();
}

void CmpHelper::WaitUntilRequestSuccess(Callback callback) {
  if (isEnded_) return callback(DidConsent());
  callbacks_.push_back(std::move(callback));
}

void CmpHelper::End() {
  isEnded_ = true;
  for (const Callback& callback : std::exchange(callbacks_, {})) {
    if (callback) callback(DidConsent());
  }
}

void CmpHelper::OnConsentLoaded(ConsentStatus status) {
  step_ = ConsentRequestStep::Loaded;
  status_ = status;
  framework::BvDebug::LogFormat("CmpHelper", "OnConsentLoaded: consentStatus={0}", status);
  const bool isAsked =
      status != ConsentStatus::NotRequired &&
      (status == ConsentStatus::Required || DecisionDate() == DateTime::Min() || IsDecisionOld());
  if (isAsked && status == ConsentStatus::Obtained) {
    CmpPlugin::ShowConsentRevocation();
  } else if (isAsked) {
    ShowForm();
  } else {
    Decide(status == ConsentStatus::NotRequired ||
           SaveDataHelper::Instance().GetBool(CMP_IS_CONSENT, false) || HasAgreedToHouse());
  }
  UpdateConsentChoice();
}

// Whoever waits for the player's answer can't wait for a form that never comes.
void CmpHelper::ShowForm() {
  constexpr float kPatience = 10;
  step_ = ConsentRequestStep::Shown;
  shownAt_ = 0;
  CmpPlugin::Instance().ShowConsent();
  const auto giveUp = [this] {
    if (step_ == ConsentRequestStep::Shown && shownAt_ == 0) step_ = ConsentRequestStep::UnFinished;
  };
  framework::SceneObjectApi::DelayCallback(GlobalContext::Instance(), kPatience, giveUp, true);
}

// A yes lasts a year, a no a month.
bool CmpHelper::IsDecisionOld() const {
  const bool hasAgreed = SaveDataHelper::Instance().GetBool(CMP_IS_CONSENT, false);
  const int hours =
      hasAgreed ? ReadConfig("CmpConsentYesReshowHrs", 8760) : ReadConfig("CmpConsentNoReshowHrs", 720);
  return (Clock::UtcNow().Date() - DecisionDate()).TotalHours() > hours;
}

// ---- his answer

void CmpHelper::OnFormShown() {
  shownAt_ = Clock::RealSeconds();
  Localytics::Log_InteractWithPopUp("show", "cmp_popup", "show", "app_launch", 0,
                                    static_cast<float>(shownAt_), "none");
}

void CmpHelper::OnFormEnd(const std::string& error, bool wasSeen) {
  consentString_ = CmpPlugin::Instance().FetchConsent();
  step_ =
      CmpPlugin::Instance().CanRequestAds() ? ConsentRequestStep::Finished : ConsentRequestStep::UnFinished;
  Decide(error.empty() && HasAgreedToHouse());
  UpdateConsentChoice();
  if (!wasSeen) return;
  const double now = Clock::RealSeconds();
  Localytics::Log_InteractWithPopUp("confirm", "cmp_popup", consentString_ == "-1" ? "cancel" : "confirm",
                                    "app_launch", static_cast<float>(now - shownAt_), static_cast<float>(now),
                                    consentString_);
}

// By the list of the form's own houses, or that of the others.
bool CmpHelper::HasAgreedToHouse() const {
  const std::string house = ReadConfig<std::string>("CmpConsentSuccessString", "1301");
  const std::string agreed = engine::Preferences::GetText("IABTCF_VendorConsents");
  const auto number = engine::ParseNumber<size_t>(house);
  if (number && *number >= 1 && *number <= agreed.size() && agreed[*number - 1] == '1') return true;
  std::string others = CmpPlugin::Instance().FetchAdditionalConsent();
  others.erase(std::min(others.find("dv"), others.size()));
  std::ranges::replace_if(
      others, [](unsigned char letter) { return !std::isdigit(letter); }, ' ');
  return (" " + others + " ").find(" " + house + " ") != std::string::npos;
}

void CmpHelper::Decide(bool isYes) {
  SaveDataHelper::Instance().Set(CMP_IS_CONSENT, isYes);
  SaveDataHelper::Instance().Set(CMP_CONSENT_DATE, Clock::UtcNow());
  SetOpt(isYes ? ReadConfig("CmpOptIn", true) : ReadConfig("CmpOptOut", false));
  if (!isYes && !ReadConfig("CmpOptOutRequestAd", true)) return;
  EventCenter::PostEvent<OnConsentSettledEvent>();
  End();
}

void CmpHelper::SetOpt(bool didConsent) {
  // Whoever wants to be left alone altogether has said so elsewhere.
  didConsent = didConsent && !framework::PrivacyHelper::Instance().IsOptOut();
  framework::BvDebug::LogFormat("CmpHelper", "SetOpt: didConsent={0}", didConsent);
  EventCenter::PostEvent(OnConsentEvent{.IsPersonalised = didConsent});
}

void CmpHelper::UpdateConsentChoice() {
  consentString_ = CmpPlugin::Instance().FetchConsent();
  if (!consentString_.empty() && consentString_ != "-1") status_ = ConsentStatus::Obtained;
  const std::string choice = status_ == ConsentStatus::NotRequired ? "not required"
                             : status_ == ConsentStatus::Required  ? "required"
                             : status_ == ConsentStatus::Unknown   ? "Unknown"
                             : HasUserConsentedToPurpose1()        ? "consent"
                                                                   : "deny";
  SaveDataHelper::Instance().Set(CMP_CHOICE, choice);
  if (status_ == ConsentStatus::Required) SaveDataHelper::Instance().Set(CMP_POPUP_SHOWN, true);
  analytics::ZephraCloud::Dimensions().Set("cmp_gdpr_choice", choice);
  analytics::ZephraCloud::Dimensions().Set("cmp_sync_result", GetConsentSyncState());
}

std::string CmpHelper::CmpChoice() {
  return SaveDataHelper::Instance().GetString(CMP_CHOICE, "Unknown");
}

std::string CmpHelper::GetConsentSyncState() {
  const std::string choice = CmpChoice();
  if (choice == "not required" || SaveDataHelper::Instance().GetBool(CMP_POPUP_SHOWN, false)) return "NO";
  return choice == "Unknown" ? "NO_INFO" : "YES";
}

}  // namespace game
