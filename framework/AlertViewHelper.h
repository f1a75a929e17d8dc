#pragma once

#include <functional>
#include <string>

#include "framework/Singleton.h"

namespace framework {

// The device's own dialog with one or two buttons. The callbacks come later, on the main thread.
class IAlertView {
 public:
  virtual ~IAlertView() = default;
  // An empty cancel text leaves that button out.
  virtual void ShowAlertView(const std::string& title, const std::string& message,
                             const std::string& acceptButtonText, std::function<void()> acceptCallback,
                             const std::string& cancelButtonText, std::function<void()> cancelCallback) = 0;
};

class AlertViewHelper : public Singleton<AlertViewHelper> {
 public:
  // Until one is set, alerts are lost, which is logged. None is refused.
  void SetAlertViewAdapter(engine::Ref<IAlertView> adapter);

  bool CanShowAlerts() const { return alertViewAdapter_.Get() != nullptr; }

  void ShowAlertView(const std::string& title, const std::string& message,
                     const std::string& acceptButtonText, std::function<void()> acceptCallback = {},
                     const std::string& cancelButtonText = {}, std::function<void()> cancelCallback = {});

 private:
  engine::Ref<IAlertView> alertViewAdapter_;
};

}  // namespace framework
