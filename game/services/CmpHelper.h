#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/DateTime.h"
#include "framework/Singleton.h"

namespace game {

enum class ConsentStatus { Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3 };
enum class ConsentRequestStep { UnFinished = 0, Requesting = 1, Loaded = 2, Shown = 3, Finished = 4 };

// Asks the player, where his country wants it, whether advertisements may be chosen by what he does, and
// keeps to his answer until it has grown old. Only a yes is a yes: whoever hasn't answered yet, refuses, or
// never saw the form gets advertisements that know nothing of him.
class CmpHelper : public framework::Singleton<CmpHelper> {
 public:
  // Called back once with whether he agrees: when that is known, or has taken too long. The start goes on
  // then.
  using Callback = std::function<void(bool didConsent)>;

  static bool EnableCmpHelper();
  // The countries that want it, in lower case.
  static std::vector<std::string> EuCountryGeoList();
  static bool IsAskedHere();

  void Init(Callback callback);
  void WaitUntilRequestSuccess(Callback callback);

  // ---- how far it is
  ConsentRequestStep RequestStep() const { return step_; }
  ConsentStatus RequestConsentStatus() const { return status_; }
  bool IsConsentFormLoaded() const { return step_ > ConsentRequestStep::Requesting; }
  bool IsConsentRequestSuccess() const {
    return status_ == ConsentStatus::NotRequired || status_ == ConsentStatus::Obtained;
  }

  // ---- his answer
  const std::string& ConsentString() const { return consentString_; }
  bool HasUserConsentedToPurpose1() const { return consentString_.starts_with("1"); }
  bool DidConsent() const { return consentString_ != "-1" && consentString_ != "0"; }
  // "consent", "deny", "not required", "required" or "Unknown".
  static std::string CmpChoice();
  // Whether he was asked in this game: "NO", "YES", or "NO_INFO".
  static std::string GetConsentSyncState();

 private:
  friend class CmpPluginReceiver;

  void RequestConsent();
  void OnConsentLoaded(ConsentStatus status);
  void ShowForm();
  void OnFormShown();
  // The form is gone, with an answer or an error.
  void OnFormEnd(const std::string& error, bool wasSeen);

  bool IsDecisionOld() const;
  bool HasAgreedToHouse() const;
  void Decide(bool isYes);
  void SetOpt(bool didConsent);
  void UpdateConsentChoice();
  void End();

  ConsentRequestStep step_ = ConsentRequestStep::UnFinished;
  ConsentStatus status_ = ConsentStatus::Unknown;
  std::string consentString_ = "-1";
  bool isEnded_ = false;
  std::vector<Callback> callbacks_;
  double shownAt_ = 0;
};

}  // namespace game
