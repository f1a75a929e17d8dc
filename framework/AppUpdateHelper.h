#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/OrderedMap.h"
#include "framework/HttpRequest.h"
#include "framework/Singleton.h"

namespace framework {

// Whether there is a newer build of the app, and whether the player may do without it. A build that may be
// put off is offered again after as many checks as the backend says.
class AppUpdateHelper : public Singleton<AppUpdateHelper> {
 public:
  enum class AppUpdateResult { CheckNotDone = 0, NoUpdateRequired = 1, OptionalUpdate = 2, ForceUpdate = 3 };
  using Callback = std::function<void()>;

  // Exactly one of them is called. An update without a callback is offered in an alert; who puts it off
  // there, or goes to the store for it, has a success.
  void CheckUpdate(Callback onOptionalUpdateCallback, Callback onForceUpdateCallback,
                   Callback onCheckSuccessCallback, Callback onCheckFailCallback,
                   Callback onCheckTimeoutCallback, int timeoutSeconds = HttpRequest::REQUEST_TIME_OUT);
  void CheckAppUpdate(Callback onCheckSuccessCallback, Callback onCheckFailCallback,
                      Callback onCheckTimeoutCallback, int timeoutSeconds = HttpRequest::REQUEST_TIME_OUT);
  // In place of the alerts, popups from templates that are a framework::BasePopup; an empty name stands for
  // none.
  void CheckAppUpdateWithCustomPopup(std::string optionalUpdateTemplate, std::string forceUpdateTemplate,
                                     Callback onCheckSuccessCallback, Callback onCheckFailCallback,
                                     Callback onCheckTimeoutCallback,
                                     int timeoutSeconds = HttpRequest::REQUEST_TIME_OUT);

  void SetNativeAlertViewLocalization(std::string title, std::string message, std::string yesButton,
                                      std::string noButton);

  AppUpdateResult Result() const { return result_; }
  // How many more checks say nothing of an update that may be put off.
  int AppUpdateCounter() const;
  void SetAppUpdateCounter(int count);

  // ---- for debugging
  // In place of what the backend says.
  void SetDebugSettings(std::optional<std::string> latestBuild, std::optional<int> isOptional,
                        std::optional<int> optionalReminderInterval);
  // As if the backend had said it.
  void TestAppUpdate(const std::string& latestBuild, int isOptional, int showUpdate,
                     int optionalReminderInterval, const std::string& lowestSystemVersion,
                     Callback onCheckSuccessCallback);

 private:
  using Facts = engine::OrderedMap<std::string, std::string>;
  struct Update {
    std::string latestBuild;
    bool isOptional;
    bool isShown;
    std::string lowestSystemVersion;
    int optionalReminderInterval;
  };

  void FetchAppUpdates(int timeoutSeconds);
  void OnFetchAppUpdateDataFinished(bool isSuccess, const std::string& result, const std::string& error);
  static std::optional<Facts> FindFacts(const std::string& result);
  void CheckAppUpdateData(const Facts& facts);
  AppUpdateResult GetAppUpdateResult(const Update& update);
  void CheckShowPopup();
  void Offer(const std::string& popupTemplate);
  void OnAccept();
  void OnCancel();

  AppUpdateResult result_ = AppUpdateResult::CheckNotDone;
  Callback onCheckSuccessCallback_;
  Callback onCheckFailCallback_;
  Callback onCheckTimeoutCallback_;
  Callback onOptionalUpdateCallback_;
  Callback onForceUpdateCallback_;
  std::string optionalUpdateTemplate_;
  std::string forceUpdateTemplate_;
  std::string titleText_ = "New Version";
  std::string messageText_ = "Update now to get access to new features!";
  std::string yesButtonText_ = "Update Now!";
  std::string noButtonText_ = "Later";
  std::optional<std::string> debugLatestBuild_;
  std::optional<int> debugIsOptional_;
  std::optional<int> debugOptionalReminderInterval_;
};

}  // namespace framework
