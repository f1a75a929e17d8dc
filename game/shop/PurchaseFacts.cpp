#include "game/shop/PurchaseFacts.h"

#include "analytics/StaticStringGetterBinding.h"

namespace game {

// Nothing is sold for money yet, so there is nothing to say but that.
void PurchaseFacts::Offer() {
  for (const char* method : {"GetSource", "GetInstallationID", "GetOptimalProducts", "GetCurrentProductID",
                             "GetCurrentBundleID"}) {
    analytics::StaticStringGetterBinding::Offer("PurchaseFacts", method, [] { return engine::Value(); });
  }
}

}  // namespace game
