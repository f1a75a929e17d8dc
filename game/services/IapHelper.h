#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace game {

// The way to the store of the device, which takes money of this world. It answers by OnIapEvent: at least
// once for each purchase that is asked for, and at every start for whatever was paid and not used up.
class IapHelper : public framework::Singleton<IapHelper> {
 public:
  // Until then nothing can be bought.
  bool IsInit() const { return isAndroidInit_; }

  // Only the first call counts. `consumable` are the products that can be bought again once used up.
  void Init(const std::vector<std::string>& consumable, const std::vector<std::string>& nonConsumable);
  void BuyProduct(const std::string& productId, const std::string& source);
  // Uses a product up.
  void ForceConsumeProduct(const std::string& productId);
  // The default while the store names no price.
  std::string GetLocalizedPriceText(const std::string& productId, const std::string& defaultText) const;

  void OnReady() { isAndroidInit_ = true; }

 private:
  bool isRunInit_ = false;
  bool isAndroidInit_ = false;
};

}  // namespace game
