#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

// The store's answer for any product, in millionths.
constexpr const char* kPrice = "990000;USD";
constexpr const char* kSubscriptionPrice = "990000;USD;1";

void Tell(const char* price) {
  AndroidBridge::SendMessage(kPurchaseLogger, "SaveItemPrice", price);
}

}  // namespace

void AddPurchasePrices() {
  AndroidBridge::Define("com.brimvel.plugins.iaplogger.IAPLoggerHelper")
      .On("getItemPrice", [](const std::string&) { Tell(kPrice); })
      .On("getSubscriptionPrice", [](const std::string&) { Tell(kSubscriptionPrice); });
}

}  // namespace platform
