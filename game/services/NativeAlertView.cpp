/*
 * Shows alerts through an Android plugin, once Init has made this object the adapter of
 * AlertViewHelper. An alert with a cancel button is shown for each call, while equal notices with
 * a single button share one alert and are all called back when it is accepted.
 */
#include "game/services/NativeAlertView.h"

#include "framework/AndroidAlertViewListenerProxy.h"
#include "framework/AndroidPlugin.h"

namespace game {

void NativeAlertView::Init() {
  framework::AlertViewHelper::Instance().SetAlertViewAdapter(this);
}

void NativeAlertView::ShowAlertView(const std::string& title, const std::string& message,
                                    const std::string& acceptButtonText, std::function<void()> acceptCallback,
                                    const std::string& cancelButtonText,
                                    std::function<void()> cancelCallback) {
  constexpr framework::AndroidPlugin kPlugin("com.brimvel.corvex.alertview.AlertViewPlugin");
  constexpr const char* kData = "com.brimvel.corvex.alertview.AlertViewPluginData";
  // Checked before a notice is noted; otherwise an alert that can't appear would hold back all
  // later equal ones. Neither callback runs here.
  if (!platform::AndroidBridge::FindClass(kData)) {
    return framework::BvDebug::LogErrorFormat("AlertView", "There are no alerts on this device: {0}: {1}",
                                              title, message);
  }
  if (cancelButtonText.empty()) {
    const Texts notice{title, message, acceptButtonText};
    auto& waiting = notices_[notice];
    waiting.push_back(std::move(acceptCallback));
    // A second caller only joins the list, as the alert is already up.
    if (waiting.size() > 1) return;
    acceptCallback = [this, notice] {
      // The entry is taken out before the callbacks run, so one of them can tell the same notice
      // again and get a new alert.
      const auto noted = notices_.extract(notice);
      for (const auto& callback : noted.mapped()) {
        if (callback) callback();
      }
    };
  }
  const auto data = platform::AndroidBridge::New(kData);
  data->Set("title", title);
  data->Set("message", message);
  data->Set("acceptButtonText", acceptButtonText);
  data->Set("cancelButtonText", cancelButtonText);
  const auto listener = std::make_shared<framework::AndroidAlertViewListenerProxy>();
  listener->onAcceptCallback = std::move(acceptCallback);
  listener->onCancelCallback = std::move(cancelCallback);
  kPlugin.Tell("showAlertView", "There are no alerts on this device", data, listener);
}

}  // namespace game
