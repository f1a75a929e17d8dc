/*
 * Looks up prices in the PriceList and sends them to the purchase logger as a message, since the
 * plugin's methods return nothing themselves.
 */
#include <cmath>

#include "engine/base/Text.h"
#include "platform/AndroidBridge.h"
#include "platform/PriceList.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

// In millionths, and -1 for what the store doesn't sell.
std::string Answer(const std::string& product) {
  const auto price = PriceList::PriceOf(product);
  // A price of 4.99 becomes 4990000. Rounding is needed because the product may lie just below the
  // whole number. Subscriptions get ";1" as a third part.
  return engine::Format("{0};{1}", price ? std::llround(*price * 1e6) : -1, PriceList::kCurrency);
}

void Tell(const std::string& answer) {
  AndroidBridge::SendMessage(kPurchaseLogger, "SaveItemPrice", answer);
}

}  // namespace

void AddPurchasePrices() {
  AndroidBridge::Define("com.brimvel.plugins.iaplogger.IAPLoggerHelper")
      .On("getItemPrice", [](const std::string& product) { Tell(Answer(product)); })
      .On("getSubscriptionPrice", [](const std::string& product) { Tell(Answer(product) + ";1"); });
}

}  // namespace platform
