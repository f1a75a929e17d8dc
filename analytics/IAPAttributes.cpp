/*
 * Builds the analytics record of a purchase from the store's receipt and price.
 */
#include "analytics/IAPAttributes.h"

#include <cmath>

#include "core/JsonAuthority.h"

namespace analytics {

// An order "12-34..0" has the original "12-34"; without ".." the search finds nothing, substr
// takes the whole id, and both are equal, so it is no renewal. The price is rounded to hundredths:
// 1.239 becomes 1.24, 0.004 becomes 0 and then counts as free, and the unknown -1 stays -1.
IAPAttributes::IAPAttributes(const BillingReceipt& receipt, std::string from, const ItemPrice& price)
    : productId(receipt.productId),
      isSubscription(receipt.autoRenewing),
      transactionId(receipt.orderId),
      originalTransactionId(receipt.orderId.substr(0, receipt.orderId.find(".."))),
      source(std::move(from)),
      displayPrice(std::nearbyint(price.amount * 100) / 100),
      displayCurrency(price.currency),
      receiptString(core::JsonAuthority::Write(engine::Value::Map{{"orderId", receipt.orderId},
                                                                  {"packageName", receipt.packageName},
                                                                  {"productId", receipt.productId},
                                                                  {"purchaseTime", receipt.purchaseTime},
                                                                  {"purchaseState", receipt.purchaseState},
                                                                  {"purchaseToken", receipt.purchaseToken}},
                                               false)) {}

}  // namespace analytics
