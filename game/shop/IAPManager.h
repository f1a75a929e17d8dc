#pragma once

#include <string>

#include "game/shop/Product.h"
#include "game/stage/MonoInstance.h"

namespace game {

struct OnIapEvent;

// A hat that the device's store sells, or gives to whoever has waited for the game.
struct IAPCustomizeItem {
  std::string ProductID;
  int CustomizeID = 0;

  static auto Fields() {
    return engine::Fields<&IAPCustomizeItem::ProductID, &IAPCustomizeItem::CustomizeID>();
  }
};

// Purchases for money of this world, one at a time. What was paid for is granted exactly once, whenever the
// game is killed: the grant and the payment's name are in one save, and the store is told that a payment is
// used up only when that save is on the disk. Until then it tells of the payment at every start.
class IAPManager : public MonoSingletonPersistent<IAPManager> {
 public:
  std::vector<IAPCustomizeItem> iapCustomizeItems;

  static auto Fields() { return engine::Fields<&IAPManager::iapCustomizeItems>(); }

  void Init();

  // Does nothing while another purchase is under way. `source` is where the player has asked for it.
  void Buy(const Product& product, const std::string& source);
  bool IsIapProcessing() const { return isIapProcessing_; }
  // Whether the game was free of advertisements before the last purchase.
  bool PlayerHasNoAds() const { return hadNoAds_; }

  // What the player asked for last, and where.
  const std::string& CurrentProductId() const { return productId_; }
  const std::string& Source() const { return source_; }

  // What the purchase holds that is being announced. Empty for what wasn't paid for.
  const std::string& ThankedFor() const { return thankedFor_; }
  // What he was given last. The shop may have something else under the same name by now.
  const Product& Granted() const { return granted_; }

  // The price as the device's store writes it; the default while the store has none.
  static std::string GetLocalizedPriceText(const std::string& productId, const std::string& defaultText);

 private:
  void OnIapResult(OnIapEvent& event);
  void Complete(const OnIapEvent& payment);
  void Thank(const Product& product);
  void TellOfFailure();
  void TellOfPendingPayment();
  engine::FrameTask WaitForAnswer();
  void EndPurchase();

  bool isIapProcessing_ = false;
  bool hadNoAds_ = false;
  std::string productId_;
  std::string source_;
  std::string thankedFor_;
  Product granted_;
  engine::TaskHandle waiting_;
};

}  // namespace game
