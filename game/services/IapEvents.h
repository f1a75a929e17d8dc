#pragma once

#include <string>

#include "framework/Event.h"
#include "game/terms/IapState.h"

namespace game {

// What the store tells beside purchases.
enum class IapInfoType { Init = 0, QueryProductDetail = 1 };
struct OnIapInfoEvent : framework::IEventWithData {
  IapInfoType infoType{};
  std::string responseText;
};

// How a purchase for money of this world goes on.
struct OnIapEvent : framework::IEventWithData {
  std::string productId;
  int64_t purchaseTime = 0;  // as the store gives it
  std::string token;         // of the payment
  double price = 0;
  std::string currencyCode;
  IapState state{};
  std::string orderID;
  std::string receipt;
  std::string signature;
  std::string userID;
  std::string error;
  std::string errorCodeString;
  std::string responseText;  // the plugin's own
  std::string source;        // who says so
};

}  // namespace game
