#include "game/services/RateMeHelper.h"

#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "engine/base/Url.h"
#include "framework/AlertViewHelper.h"
#include "framework/ApplicationInfo.h"
#include "framework/BasePopup.h"
#include "framework/GlobalContext.h"
#include "framework/SaveKeys.h"
#include "framework/SceneObjectApi.h"
#include "game/services/RateMeProperties.h"
#include "game/tables/ServiceSettings.h"
#include "platform/Browser.h"

namespace game {
namespace {

using engine::Preferences;
using framework::SaveKeys;

ServiceSettings Settings() {
  const auto& environment = framework::GlobalContext::Environment();
  return {environment.rateMeFlightTable, environment.rateMeFlightColumn};
}

std::string FindStorePage() {
  const std::string& storeUrl = framework::GlobalContext::Environment().CurrentPlatform().storeUrl;
  const bool isAndroid = engine::Device::Current().system == engine::Device::System::Android;
  return engine::PercentDecode(
      Settings().GetIfThere(isAndroid ? "rateMeURL_Android" : "rateMeURL_iOS", storeUrl));
}

// Whichever way he says it.
using Action = std::function<void()>;
bool OpenPopup(const std::string& popupTemplate, const Action& accept, const Action& refuse) {
  auto* popup = popupTemplate.empty() ? nullptr : framework::BasePopup::CreatePopup(popupTemplate);
  if (popup) popup->InitAction(accept, refuse, refuse);
  return popup;
}

}  // namespace

// Whoever has updated knows the game, and is asked earlier.
void RateMeHelper::CheckVersionUpgrade() {
  const std::string version = framework::ApplicationInfo::Version();
  const bool isFirstRun = !Preferences::Has(SaveKeys::LAST_RATE_ME_VERSION);
  if (!isFirstRun && Preferences::GetText(SaveKeys::LAST_RATE_ME_VERSION) == version) return;
  Preferences::SetText(SaveKeys::LAST_RATE_ME_VERSION, version);
  if (isFirstRun) return;
  Preferences::SetInt(SaveKeys::RATE_ME_IS_UPDATE_USER, 1);
  ResetRateMe();
}

void RateMeHelper::ResetRateMe() {
  Preferences::SetInt(SaveKeys::RATE_ME_HAS_RATED, 0);
  Preferences::SetInt(SaveKeys::RATE_ME_COUNTER, 0);
  OnAsked();
}

void RateMeHelper::SetRateMeParameter(int rateMeInitial, int rateMeInterval) {
  initial_ = rateMeInitial;
  interval_ = rateMeInterval;
}

bool RateMeHelper::ShouldShowRateMe() const {
  return Preferences::GetInt(SaveKeys::RATE_ME_HAS_RATED) == 0 &&
         Preferences::GetInt(SaveKeys::RATE_ME_IS_DUE) != 0;
}

void RateMeHelper::OnAsked() {
  Preferences::SetInt(SaveKeys::RATE_ME_IS_DUE, 0);
}

bool RateMeHelper::IsTimeToAsk(int successes) const {
  const bool hasUpdated = Preferences::GetInt(SaveKeys::RATE_ME_IS_UPDATE_USER) != 0;
  const auto get = [&](int own, const char* key, const char* updateKey, int otherwise, int updated) {
    if (hasUpdated) return Settings().Get(updateKey, updated);
    return own > 0 ? own : Settings().Get(key, otherwise);
  };
  const int initial = get(initial_, "rateMeInitial", "rateMeUpdateInitial", 10, 5);
  const int interval = get(interval_, "rateMeInterval", "rateMeUpdateInterval", 30, 30);
  if (successes <= initial) return successes == initial;
  return interval != 0 && (int64_t{successes} - initial) % interval == 0;  // -1: after each from then on
}

void RateMeHelper::AddRateMeCounter() {
  const int successes = Preferences::GetInt(SaveKeys::RATE_ME_COUNTER) + 1;
  Preferences::SetInt(SaveKeys::RATE_ME_COUNTER, successes);
  if (IsTimeToAsk(successes)) Preferences::SetInt(SaveKeys::RATE_ME_IS_DUE, 1);
}

void RateMeHelper::Rate() {
  Preferences::SetInt(SaveKeys::RATE_ME_HAS_RATED, 1);
}

void RateMeHelper::UpdateRateMeCondition() {
  Preferences::SetInt(SaveKeys::RATE_ME_HAS_RATED, PlayerPrefsProperties::IsRated() ? 1 : 0);
  Preferences::SetInt(SaveKeys::RATE_ME_COUNTER, PlayerPrefsProperties::RateMeCounter());
}

// ---- the question itself

void RateMeHelper::SetPopupText(std::string title, std::string message, std::string yesButtonText,
                                std::string noButtonText) {
  title_ = std::move(title);
  message_ = std::move(message);
  yesButtonText_ = std::move(yesButtonText);
  noButtonText_ = std::move(noButtonText);
}

void RateMeHelper::ShowRateMeWithCustomPopup(const std::string& rateMeTemplate,
                                             const std::string& thankYouTemplate, Callback callback) {
  OnAsked();
  if (callback) onPopupCloseCallback_.push_back(std::move(callback));
  thankYouTemplate_ = thankYouTemplate;
  const Action accept = engine::Callback<>::To<&RateMeHelper::OnRateMeAccept>(this);
  const Action refuse = engine::Callback<>(this, [this] { Close(false); });
  if (OpenPopup(rateMeTemplate, accept, refuse)) return;
  const auto choose = [](const std::string& own, std::string otherwise) {
    return own.empty() ? otherwise : own;
  };
  const bool isAndroid = engine::Device::Current().system == engine::Device::System::Android;
  framework::AlertViewHelper::Instance().ShowAlertView(
      choose(title_, "Love Pebbleford?"),
      choose(message_, "Please write us an honest review. We value your feedback. Thank you!"),
      choose(yesButtonText_, isAndroid ? "Yes, It's Great!" : "Yes, 5 Stars!"), accept,
      choose(noButtonText_, "Later"), refuse);
}

void RateMeHelper::OnRateMeAccept() {
  constexpr float kSecondsUntilThanks = 1;
  Rate();
  platform::Browser::Open(FindStorePage());
  framework::SceneObjectApi::DelayCallback(framework::GlobalContext::Instance(), kSecondsUntilThanks,
                                           engine::Callback<>::To<&RateMeHelper::ShowThankYou>(this));
}

void RateMeHelper::ShowThankYou() {
  const Action close = engine::Callback<>(this, [this] { Close(true); });
  if (OpenPopup(thankYouTemplate_, close, close)) return;
  framework::AlertViewHelper::Instance().ShowAlertView(
      "Thank You!",
      "Thank you for your time. Your feedback will help us make this game even better for all our fans and "
      "keep free updates coming! Thank you!",
      "Awesome!", close);
}

void RateMeHelper::Close(bool hasAnswered) const {
  for (const Callback& callback : std::vector(onPopupCloseCallback_)) callback(hasAnswered);
}

}  // namespace game
