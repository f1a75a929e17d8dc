#pragma once

#include <string>

#include "engine/base/Type.h"

namespace analytics {

// What the store says of a purchase.
struct BillingReceipt {
  std::string orderId;
  std::string packageName;
  std::string productId;
  int64_t purchaseTime = 0;
  int32_t purchaseState = 0;
  std::string purchaseToken;
  int32_t quantity = 1;
  bool autoRenewing = false;
  bool acknowledged = false;
  static auto Fields() {
    return engine::Fields<&BillingReceipt::orderId, &BillingReceipt::packageName, &BillingReceipt::productId,
                          &BillingReceipt::purchaseTime, &BillingReceipt::purchaseState,
                          &BillingReceipt::purchaseToken, &BillingReceipt::quantity,
                          &BillingReceipt::autoRenewing, &BillingReceipt::acknowledged>();
  }
};

// What the store asks for a product.
struct ItemPrice {
  static constexpr const char* kNoCurrency = "Null_Island_Gold_Coins";

  double amount = -1;  // when it is not known
  std::string currency = kNoCurrency;
};

// A purchase as the analytics know it.
struct IAPAttributes {
  IAPAttributes(const BillingReceipt& receipt, std::string from, const ItemPrice& price);

  // The store gives each renewal the first order's number with something behind it.
  bool IsRenewal() const { return !isSubscription && originalTransactionId != transactionId; }

  std::string productId;
  bool isSandbox = false;
  bool isVerified = false;
  bool isSubscription;
  std::string transactionId;
  std::string originalTransactionId;
  std::string source;
  double displayPrice;
  std::string displayCurrency;
  std::string errorString;
  std::string receiptString;
  std::string signature;
};

}  // namespace analytics
