#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "framework/Singleton.h"

namespace game {

// The form on which players of some countries say what may be done with their data, as the device shows it.
class CmpPlugin : public framework::Singleton<CmpPlugin> {
 public:
  // Finds out whether he has to be asked; answered by OnConsentLoaded.
  void RequestConsent();
  void ShowConsent();
  // Lets him think again.
  static void ShowConsentRevocation();

  // "1" and whatever follows: he agrees; "0": he doesn't; "-1": nobody knows.
  std::string FetchConsent();
  // The numbers of the houses he agrees to, then "dv" and those that were only named to him.
  std::string FetchAdditionalConsent();
  bool CanRequestAds();
  void ResetConsent();
  bool IsPrivacyOptionsRequired();
  int GetCachedConsentStatus();

 private:
  void Initialize() override;
};

// Hears the form's answers.
class CmpPluginReceiver : public engine::Component {
 public:
  static engine::FieldList<CmpPluginReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers();

  void OnConsentLoaded(const std::string& status);
  void OnConsentShown();
  void OnConsentReceived();
  void OnConsentFailed(const std::string& error);

 private:
  bool consentFormShown = false;
};

}  // namespace game
