/*
 * Works out whether the player must be asked, shows the form and stores what he answers. No status
 * is kept: FindStatus derives it from the stored answer and the country, Take writes that answer
 * and Reset removes it. Messages tell the game how a request or a form went, while the script can
 * answer in the player's place or keep both silent.
 */
#include <algorithm>

#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"
#include "platform/ConsentTexts.h"
#include "platform/ads/AdScript.h"
#include "platform/android/Plugins.h"

// Asks whether advertisements may be chosen by what the player does, in the countries whose law wants it. The
// answer lies where all such forms leave it, in the preferences of the application.

namespace platform {
namespace {

using engine::Preferences;

constexpr const char* kHouses = "IABTCF_VendorConsents";  // a digit for each
constexpr const char* kAnswer = "IABTCF_PurposeConsents";
constexpr int kHouseCount = 1500;

engine::PerRun<std::function<ConsentTexts()>> textSource;

enum Status { kNotRequired = 1, kRequired = 2, kObtained = 3 };

bool IsAskedHere() {
  constexpr std::string_view kCountries =
      "AT BE BG HR CY CZ DK EE FI FR DE GR HU IS IE IT LV LI LT LU MT NL NO PL PT RO SK SI ES SE CH GB";
  // The spaces keep two letters from matching across codes: "TB" isn't found in "AT BE".
  return kCountries.find(engine::Device::Current().Country()) != std::string_view::npos;
}

Status FindStatus() {
  // A refusal is an answer as well, so it counts as obtained, and canRequestAds is then true.
  if (Preferences::Has(kAnswer)) return kObtained;
  return IsAskedHere() ? kRequired : kNotRequired;
}

void Take(bool isYes) {
  Preferences::SetText(kAnswer, isYes ? "1" : "0");
  Preferences::SetText(kHouses, std::string(kHouseCount, isYes ? '1' : '0'));
  Preferences::Flush();
  // Sent last, so that fetchConsent gives the new answer if the game asks on hearing this.
  AndroidBridge::SendMessage(kReceiver, "OnConsentReceived");
}

void Show() {
  const std::string& answer = AdScript::Current().consent;
  if (answer == "silent") return;
  if (answer == "fail")
    return AndroidBridge::SendMessage(kReceiver, "OnConsentFailed", "The form can't be shown.");
  AndroidBridge::SendMessage(kReceiver, "OnConsentShown");
  // Any other word but "yes" is stored as a refusal, without an alert.
  if (answer != "ask") return Take(answer == "yes");
  const ConsentTexts texts = ConsentTexts::Current();
  // If no presenter is set for alerts, this answers false at once, and a refusal is stored.
  AndroidAlerts::Show({.title = texts.title,
                       .message = texts.message,
                       .acceptButtonText = texts.agree,
                       .cancelButtonText = texts.refuse},
                      &Take);
}

void Request() {
  if (AdScript::Current().consent == "silent") return;
  // For the country DE this sends "2" before there is an answer and "3" after one, be it yes or
  // no.
  AndroidBridge::SendMessage(kReceiver, "OnConsentLoaded", std::to_string(FindStatus()));
}

void Reset() {
  // With the answer gone, the status depends on the country again.
  Preferences::Delete(kAnswer);
  Preferences::Delete(kHouses);
}

}  // namespace

void ConsentTexts::SetSource(std::function<ConsentTexts()> source) {
  *textSource = std::move(source);
}

ConsentTexts ConsentTexts::Current() {
  return *textSource ? (*textSource)() : ConsentTexts();
}

void AddConsentForm() {
  AndroidBridge::Define("com.brimvel.corvex.cmp.CmpPlugin")
      .On("requestConsent", &Request)
      .On("showConsent", &Show)
      .On("showConsentRevocation", &Show)
      .On("fetchConsent", [] { return Preferences::GetText(kAnswer, "-1"); })
      .On("fetchAdditionalConsent", [] { return std::string(); })
      .On("canRequestAds", [] { return FindStatus() != kRequired; })
      .On("resetConsent", &Reset)
      .On("isPrivacyOptionsRequired", &IsAskedHere)
      .On("getCachedConsentStatus", [] { return static_cast<int>(FindStatus()); });
}

}  // namespace platform
