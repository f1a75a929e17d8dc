#pragma once

#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "framework/Singleton.h"

namespace game {

struct OnIapInfoEvent;

// The way to the store of the device, which takes money of this world. It answers by OnIapEvent: at least
// once for each purchase that is asked for, and at every start for whatever was paid and not used up.
class IapHelper : public framework::Singleton<IapHelper> {
 public:
  // Until then nothing can be bought.
  bool IsInit() const { return isAndroidInit_; }

  // Only the first call counts. `consumable` are the products that can be bought again once used up.
  void Init(const std::vector<std::string>& consumable, const std::vector<std::string>& nonConsumable);
  void BuyProduct(const std::string& productId, const std::string& source);
  void SubscribeProduct(const std::string& productId, const std::string& source);
  // From one subscription to another.
  void UpgradeSubscription(const std::string& oldProductId, const std::string& newProductId,
                           const std::string& source);
  // Uses a product up.
  void ForceConsumeProduct(const std::string& productId);
  void DebugForceConsumeAllProducts();

  bool IsPriceReady() const;
  // The defaults while the store names no price.
  float GetLocalizedPrice(const std::string& productId, float defaultValue) const;
  std::string GetLocalizedPriceText(const std::string& productId, const std::string& defaultText) const;
  // Answers with all that the store knows about it, in its own words. Only the last who asked gets the
  // answer.
  void QueryProductDetail(const std::string& productId, engine::Callback<std::string> callback);

 private:
  template <class... Products>
  void StartPurchase(const char* operation, const std::string& error, const std::string& source,
                     const std::string& productId, const Products&... products);
  void OnIapInfo(OnIapInfoEvent& event);

  engine::Callback<std::string> queryProductDetailCallback_;
  bool isRunInit_ = false;
  bool isAndroidInit_ = false;
};

}  // namespace game
