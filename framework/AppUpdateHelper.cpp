#include "framework/AppUpdateHelper.h"

#include "engine/base/Callback.h"
#include "engine/base/Device.h"
#include "engine/base/Errors.h"
#include "engine/base/Preferences.h"
#include "engine/base/Url.h"
#include "framework/AlertViewHelper.h"
#include "framework/ApplicationInfo.h"
#include "framework/BasePopup.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SaveKeys.h"
#include "platform/Browser.h"

namespace framework {
namespace {

using engine::Device;

constexpr std::string_view kAppUpdateTag = "AppUpdate";

// Its parts compare one by one, and a missing one is less than 0: "1.4" comes before "1.4.0".
std::vector<int> ReadVersion(std::string_view text) {
  std::vector<int> parts;
  for (const std::string_view part : engine::Split(text, '.')) parts.push_back(engine::ToNumber<int>(part));
  if (parts.size() < 2 || parts.size() > 4) {
    throw engine::FormatError("\"" + std::string(text) + "\" is no version");
  }
  return parts;
}

// Of "Android OS 13 / API-33 (...)" that is 33.
double FindApiLevel(const std::string& system) {
  const std::string text = engine::Replace(engine::Replace(system, "Android OS ", ""), "API-", "");
  const auto words = engine::Split(text, ' ');
  if (words.size() < 3) throw engine::FormatError("\"" + system + "\" names no API level");
  return engine::ToNumber<double>(words[2]);
}

std::vector<int> FindAppleVersion(const std::string& system) {
  const std::string text = engine::Replace(system, "iPhone OS ", "");
  const auto words = engine::Split(text, ' ');
  const auto number = std::ranges::find_if(
      words, [](std::string_view word) { return engine::ParseNumber<double>(word).has_value(); });
  const std::string version(number == words.end() ? words.back() : *number);
  return ReadVersion(version.find('.') == std::string::npos ? version + ".0" : version);
}

// A build isn't offered to a device that couldn't run it.
bool IsSystemTooOld(const std::string& lowest) {
  const Device& device = Device::Current();
  try {
    switch (device.system) {
      case Device::System::Android:
        return FindApiLevel(device.operatingSystem) < engine::ToNumber<double>(lowest);
      case Device::System::iPhone:
        return FindAppleVersion(device.operatingSystem) <
               ReadVersion(lowest.find('.') == std::string::npos ? lowest + ".0" : lowest);
      case Device::System::Desktop: return false;
    }
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogWarningFormat("CheckVersionStringFromSystemInfo: {0}", failure.what());
  }
  return true;
}

void Call(const AppUpdateHelper::Callback& callback) {
  if (callback) callback();
}

}  // namespace

void AppUpdateHelper::CheckUpdate(Callback onOptionalUpdateCallback, Callback onForceUpdateCallback,
                                  Callback onCheckSuccessCallback, Callback onCheckFailCallback,
                                  Callback onCheckTimeoutCallback, int timeoutSeconds) {
  onOptionalUpdateCallback_ = std::move(onOptionalUpdateCallback);
  onForceUpdateCallback_ = std::move(onForceUpdateCallback);
  CheckAppUpdate(std::move(onCheckSuccessCallback), std::move(onCheckFailCallback),
                 std::move(onCheckTimeoutCallback), timeoutSeconds);
}

void AppUpdateHelper::CheckAppUpdate(Callback onCheckSuccessCallback, Callback onCheckFailCallback,
                                     Callback onCheckTimeoutCallback, int timeoutSeconds) {
  CheckAppUpdateWithCustomPopup("", "", std::move(onCheckSuccessCallback), std::move(onCheckFailCallback),
                                std::move(onCheckTimeoutCallback), timeoutSeconds);
}

void AppUpdateHelper::CheckAppUpdateWithCustomPopup(std::string optionalUpdateTemplate,
                                                    std::string forceUpdateTemplate,
                                                    Callback onCheckSuccessCallback,
                                                    Callback onCheckFailCallback,
                                                    Callback onCheckTimeoutCallback, int timeoutSeconds) {
  optionalUpdateTemplate_ = std::move(optionalUpdateTemplate);
  forceUpdateTemplate_ = std::move(forceUpdateTemplate);
  onCheckSuccessCallback_ = std::move(onCheckSuccessCallback);
  onCheckFailCallback_ = std::move(onCheckFailCallback);
  onCheckTimeoutCallback_ = std::move(onCheckTimeoutCallback);
  FetchAppUpdates(timeoutSeconds);
}

void AppUpdateHelper::SetNativeAlertViewLocalization(std::string title, std::string message,
                                                     std::string yesButton, std::string noButton) {
  titleText_ = std::move(title);
  messageText_ = std::move(message);
  yesButtonText_ = std::move(yesButton);
  noButtonText_ = std::move(noButton);
}

int AppUpdateHelper::AppUpdateCounter() const {
  return engine::Preferences::GetInt(SaveKeys::APP_UPDATE_COUNTER);
}

void AppUpdateHelper::SetAppUpdateCounter(int count) {
  engine::Preferences::SetInt(SaveKeys::APP_UPDATE_COUNTER, count);
}

void AppUpdateHelper::SetDebugSettings(std::optional<std::string> latestBuild, std::optional<int> isOptional,
                                       std::optional<int> optionalReminderInterval) {
  debugLatestBuild_ = std::move(latestBuild);
  debugIsOptional_ = isOptional;
  debugOptionalReminderInterval_ = optionalReminderInterval;
}

void AppUpdateHelper::TestAppUpdate(const std::string& latestBuild, int isOptional, int showUpdate,
                                    int optionalReminderInterval, const std::string& lowestSystemVersion,
                                    Callback onCheckSuccessCallback) {
  onCheckSuccessCallback_ = std::move(onCheckSuccessCallback);
  CheckAppUpdateData({{"latestBuild", latestBuild},
                      {"isOptional", std::to_string(isOptional)},
                      {"showUpdate", std::to_string(showUpdate)},
                      {"lowestSupportedSystemVersion", lowestSystemVersion},
                      {"optionalReminderInterval", std::to_string(optionalReminderInterval)}});
}

// ---- what the backend says

void AppUpdateHelper::FetchAppUpdates(int timeoutSeconds) {
  HttpRequest::Send(
      CorvexConsts::API_FLIGHT_GET_DATA,
      {{"appName", "platform.bvAppUpdates"},
       {"udid", ApplicationInfo::Udid()},
       {"version", "1.0"},
       {"flight", "live"}},
      [self = engine::Ref(this)](bool isSuccess, const std::string& result, const std::string& error) {
        if (self) self->OnFetchAppUpdateDataFinished(isSuccess, result, error);
      },
      timeoutSeconds);
}

void AppUpdateHelper::OnFetchAppUpdateDataFinished(bool isSuccess, const std::string& result,
                                                   const std::string& error) {
  if (!isSuccess) {
    Call(HttpRequest::IsTimeout(error) ? onCheckTimeoutCallback_ : onCheckFailCallback_);
    BvDebug::LogErrorFormat(kAppUpdateTag, "Check app update failed: result = {0}, error = {1}", result,
                            error);
    return;
  }
  try {
    if (const auto facts = FindFacts(result)) return CheckAppUpdateData(*facts);
    BvDebug::LogErrorFormat(kAppUpdateTag, "No valid AppName, result = {0}, error = {1}", result, error);
  } catch (const engine::FormatError& failure) {
    BvDebug::LogErrorFormat(kAppUpdateTag, "Check app update error, result = {0}, error = {1}", result,
                            failure.what());
  }
  Call(onCheckFailCallback_);
}

// One line for each app: "dataType=applications;;;dataValue=key=APP;latestBuild=1.5.0;isOptional=1;..."
std::optional<AppUpdateHelper::Facts> AppUpdateHelper::FindFacts(const std::string& result) {
  const std::string& appName = GlobalContext::Environment().CurrentPlatform().appName;
  const std::string beginning = "dataType=applications;;;dataValue=key=" + appName + ";";
  for (std::string_view line : engine::Split(result, '\n')) {
    if (!line.starts_with(beginning)) continue;
    line.remove_prefix(beginning.size());
    Facts facts{{"key", appName}};
    for (const std::string_view fact : engine::Split(line.substr(0, line.find(";;;")), ';')) {
      const auto parts = engine::Split(fact, '=');
      if (parts.size() < 2) throw engine::FormatError("\"" + std::string(fact) + "\" has no value");
      if (facts.Contains(parts[0])) throw engine::FormatError(std::string(parts[0]) + " is there twice");
      facts[parts[0]] = parts[1];
    }
    return facts;
  }
  return std::nullopt;
}

// ---- what follows from it

void AppUpdateHelper::CheckAppUpdateData(const Facts& facts) {
  result_ = AppUpdateResult::CheckNotDone;
  try {
    const auto get = [&](std::string_view name) -> const std::string& {
      if (const std::string* fact = facts.Find(name)) return *fact;
      throw engine::FormatError("\"" + std::string(name) + "\" is missing");
    };
    const auto getNumber = [&](std::string_view name) { return engine::ToNumber<int>(get(name)); };
    result_ = GetAppUpdateResult({.latestBuild = debugLatestBuild_.value_or(get("latestBuild")),
                                  .isOptional = debugIsOptional_.value_or(getNumber("isOptional")) != 0,
                                  .isShown = getNumber("showUpdate") != 0,
                                  .lowestSystemVersion = get("lowestSupportedSystemVersion"),
                                  .optionalReminderInterval = debugOptionalReminderInterval_.value_or(
                                      getNumber("optionalReminderInterval"))});
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogErrorFormat(kAppUpdateTag, "Invalid config data, error = {0}", failure.what());
  }
  CheckShowPopup();
}

AppUpdateHelper::AppUpdateResult AppUpdateHelper::GetAppUpdateResult(const Update& update) {
  if (!update.isShown || IsSystemTooOld(update.lowestSystemVersion) ||
      ReadVersion(update.latestBuild) <= ReadVersion(ApplicationInfo::Version())) {
    return AppUpdateResult::NoUpdateRequired;
  }
  if (!update.isOptional) {
    SetAppUpdateCounter(0);
    return AppUpdateResult::ForceUpdate;
  }
  const int counter = AppUpdateCounter();
  const bool isOffered = counter < 1;
  SetAppUpdateCounter(isOffered ? update.optionalReminderInterval : counter - 1);
  return isOffered ? AppUpdateResult::OptionalUpdate : AppUpdateResult::NoUpdateRequired;
}

void AppUpdateHelper::CheckShowPopup() {
  switch (result_) {
    case AppUpdateResult::CheckNotDone:
      BvDebug::LogError(kAppUpdateTag, "Check app update did not finish properly");
      return Call(onCheckFailCallback_);
    case AppUpdateResult::NoUpdateRequired: return Call(onCheckSuccessCallback_);
    case AppUpdateResult::OptionalUpdate:
      return onOptionalUpdateCallback_ ? onOptionalUpdateCallback_() : Offer(optionalUpdateTemplate_);
    case AppUpdateResult::ForceUpdate:
      return onForceUpdateCallback_ ? onForceUpdateCallback_() : Offer(forceUpdateTemplate_);
  }
}

void AppUpdateHelper::Offer(const std::string& popupTemplate) {
  const auto accept = engine::Callback<>::To<&AppUpdateHelper::OnAccept>(this);
  const auto cancel = engine::Callback<>::To<&AppUpdateHelper::OnCancel>(this);
  const bool isForced = result_ == AppUpdateResult::ForceUpdate;
  if (BasePopup* popup = popupTemplate.empty() ? nullptr : BasePopup::CreatePopup(popupTemplate)) {
    popup->InitAction(accept, isForced ? accept : cancel, isForced ? accept : cancel);
  } else if (isForced) {
    AlertViewHelper::Instance().ShowAlertView(titleText_, messageText_, yesButtonText_, accept);
  } else {
    AlertViewHelper::Instance().ShowAlertView(titleText_, messageText_, yesButtonText_, accept, noButtonText_,
                                              cancel);
  }
}

void AppUpdateHelper::OnAccept() {
  SetAppUpdateCounter(0);
  platform::Browser::Open(engine::PercentDecode(GlobalContext::Environment().CurrentPlatform().storeUrl));
  if (result_ == AppUpdateResult::ForceUpdate) {
    Offer(forceUpdateTemplate_);  // nobody gets past it
  } else {
    Call(onCheckSuccessCallback_);
  }
}

void AppUpdateHelper::OnCancel() {
  Call(onCheckSuccessCallback_);
}

}  // namespace framework
