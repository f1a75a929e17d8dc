#include "framework/AlertViewHelper.h"

#include "framework/BvDebug.h"

namespace framework {
namespace {

constexpr std::string_view kAlertViewTag = "AlertView";

}  // namespace

void AlertViewHelper::SetAlertViewAdapter(engine::Ref<IAlertView> adapter) {
  if (!adapter) {
    BvDebug::LogError(kAlertViewTag, "Null alert view adapter");
    return;
  }
  alertViewAdapter_ = adapter;
}

void AlertViewHelper::ShowAlertView(const std::string& title, const std::string& message,
                                    const std::string& acceptButtonText, std::function<void()> acceptCallback,
                                    const std::string& cancelButtonText,
                                    std::function<void()> cancelCallback) {
  if (!alertViewAdapter_) {
    BvDebug::LogError(kAlertViewTag, "No available alert view adapter");
    return;
  }
  alertViewAdapter_->ShowAlertView(title, message, acceptButtonText, std::move(acceptCallback),
                                   cancelButtonText, std::move(cancelCallback));
}

}  // namespace framework
