/*
 * Brings the alerts of the game's Android plugin to a presenter, and the answer back to the
 * listener. The game fills a data object, showAlertView turns it into an AndroidAlert, and
 * AndroidAlerts::Show, which other plugins call too, passes it on.
 */
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

engine::PerRun<AndroidAlerts::Presenter> presenter;

void Show(const AndroidHandle& data, const AndroidHandle& listener) {
  const AndroidAlert alert{.title = data->Get<std::string>("title"),
                           .message = data->Get<std::string>("message"),
                           .acceptButtonText = data->Get<std::string>("acceptButtonText"),
                           .cancelButtonText = data->Get<std::string>("cancelButtonText")};
  const bool hasOneButton = alert.cancelButtonText.empty();
  const auto isAnswered = std::make_shared<bool>(false);
  const auto answer = [=](bool isAccepted) {
    // All copies of the callback share the flag, so only the first answer counts, whoever gives a
    // second.
    if (std::exchange(*isAnswered, true)) return;
    // With one button every answer accepts: an alert without a cancel text that nobody sees gets
    // false and still ends in OnAccept.
    AndroidBridge::Later([=] { listener->Call(isAccepted || hasOneButton ? "OnAccept" : "OnCancel"); });
  };
  AndroidAlerts::Show(alert, answer);
}

}  // namespace

void AndroidAlerts::SetPresenter(Presenter shows) {
  *presenter = std::move(shows);
}

void AndroidAlerts::Show(const AndroidAlert& alert, const Answer& answer) {
  if (*presenter) return (*presenter)(alert, answer);
  engine::Log::Warning("An alert that nobody sees: " + alert.title + ": " + alert.message);
  answer(false);
}

void AddAlerts() {
  AndroidBridge::Define("com.brimvel.corvex.alertview.AlertViewPluginData").On("new", [] {
    const auto data = std::make_shared<AndroidObject>("com.brimvel.corvex.alertview.AlertViewPluginData");
    // Show reads all four, also those that the game leaves alone.
    for (const char* text : {"title", "message", "acceptButtonText", "cancelButtonText"}) data->Set(text, "");
    return data;
  });
  AndroidBridge::Define("com.brimvel.corvex.alertview.AlertViewPlugin").On("showAlertView", &Show);
}

}  // namespace platform
