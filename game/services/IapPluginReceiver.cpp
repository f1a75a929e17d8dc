/*
 * Translates the plugin's messages into the game's purchase events. Info messages are passed on as
 * plain text, while transaction messages are read as JSON and copied field by field into an
 * OnIapEvent.
 */
#include "game/services/IapPluginReceiver.h"

#include "engine/base/Errors.h"
#include "engine/base/ObjectJson.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"

namespace game {
namespace {

// Holds one transaction message while it is read. A new member must also be listed in Fields() and
// copied in Post, or it won't reach the listeners.
struct IapJsonDataAndroid {
  std::string SkuID;
  int64_t PurchaseTime = 0;
  std::string PurchaseToken;
  std::string Error;
  std::string ErrorCodeString;
  double PriceLocalized = 0;
  std::string PriceCurrencyCode;
  std::string OrderID;
  std::string Signature;
  std::string UserID;
  std::string Receipt;

  static auto Fields() {
    using Data = IapJsonDataAndroid;
    return engine::Fields<&Data::SkuID, &Data::PurchaseTime, &Data::PurchaseToken, &Data::Error,
                          &Data::ErrorCodeString, &Data::PriceLocalized, &Data::PriceCurrencyCode,
                          &Data::OrderID, &Data::Signature, &Data::UserID, &Data::Receipt>();
  }
};

}  // namespace

// The handlers offered to the plugin by name; renaming one changes what the plugin has to call.
engine::HandlerList IapPluginReceiver::Handlers() {
  return engine::Handlers<&IapPluginReceiver::OnInitSuccess, &IapPluginReceiver::OnQueryProductDetail,
                          &IapPluginReceiver::OnTransactionComplete,
                          &IapPluginReceiver::OnTransactionCancelled, &IapPluginReceiver::OnTransactionFailed,
                          &IapPluginReceiver::OnTransactionAttemptFailed>();
}

void IapPluginReceiver::Post(const std::string& text, IapInfoType type) {
  OnIapInfoEvent event;
  event.infoType = type;
  event.responseText = text;
  framework::EventCenter::PostEvent(event);
}

void IapPluginReceiver::Post(const std::string& text, IapState state) {
  IapJsonDataAndroid data;
  try {
    // A text that can't be read is logged but doesn't stop the event. Listeners still learn the
    // state, and responseText holds the raw message even where the other fields were left at their
    // defaults.
    engine::FromJson(text, data);
  } catch (const engine::FormatError& error) {
    framework::BvDebug::LogError("IapPluginReceiver", error.what());
  }
  OnIapEvent event;
  event.productId = data.SkuID;
  event.purchaseTime = data.PurchaseTime;
  event.token = data.PurchaseToken;
  event.price = data.PriceLocalized;
  event.currencyCode = data.PriceCurrencyCode;
  event.state = state;
  event.orderID = data.OrderID;
  event.receipt = data.Receipt;
  event.signature = data.Signature;
  event.userID = data.UserID;
  event.error = data.Error;
  event.errorCodeString = data.ErrorCodeString;
  event.responseText = text;
  // Sets these events apart from those IapHelper posts itself, which carry the source its caller
  // gave.
  event.source = "IapPluginReceiver";
  framework::EventCenter::PostEvent(event);
}

}  // namespace game
