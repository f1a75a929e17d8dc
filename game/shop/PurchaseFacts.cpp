/*
 * Hands the analytics a set of named getters about purchases. Offer only registers them; the
 * answers are worked out when they are asked for, so they follow the state of IAPManager and the
 * product table at that time.
 */
#include "game/shop/PurchaseFacts.h"

#include "analytics/StaticStringGetterBinding.h"
#include "engine/base/Text.h"
#include "game/services/TenjinHelper.h"
#include "game/shop/IAPManager.h"
#include "game/tables/InAppProductConfig.h"

namespace game {
namespace {

std::string JoinOptimalProducts() {
  std::vector<std::string> ids;
  for (const auto& product : InAppProductConfig::Instance().DataList()) {
    if (product->IsUaLogging) ids.push_back(product->ProductId);
  }
  // With only the first and third of three products flagged, this gives "first;third"; with none
  // flagged it is empty.
  return engine::Join(ids, ";");
}

// Turns a getter of IAPManager into a plain function that fits the table in Offer. It looks for
// the manager at each call and answers with an empty text while there is none.
template <const std::string& (IAPManager::*Get)() const>
std::string Ask() {
  const IAPManager* purchases = IAPManager::Instance();
  return purchases ? (purchases->*Get)() : "";
}

std::string None() {
  return {};
}

}  // namespace

void PurchaseFacts::Offer() {
  const std::pair<const char*, std::string (*)()> answers[] = {
      {"GetSource", &Ask<&IAPManager::Source>},
      {"GetInstallationID", &TenjinHelper::AnalyticsInstallationId},
      {"GetOptimalProducts", &JoinOptimalProducts},
      {"GetCurrentProductID", &Ask<&IAPManager::CurrentProductId>},
      {"GetCurrentBundleID", &None},  // nothing is sold in bundles
  };
  for (const auto& [method, answer] : answers) {
    // Copies the function pointer, because the table is gone once Offer returns.
    analytics::StaticStringGetterBinding::Offer("PurchaseFacts", method,
                                                [answer = answer] { return engine::Value(answer()); });
  }
}

}  // namespace game
