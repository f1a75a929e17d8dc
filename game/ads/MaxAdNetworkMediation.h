/*
 * Declares the adapter that starts the network and takes the player's consent, and the mediation
 * that makes this adapter, the banner and the units. The mediation's overrides are mere factories.
 * The adapter's Initialize ends in OnSdkInitialized, once the SDK has answered.
 */
#pragma once

#include "game/ads/AdMediation.h"

namespace game {

class MaxAdNetworkAdapter : public AdNetworkAdapter {
 public:
  MaxAdNetworkAdapter(std::string apiKey, std::string amazonAppId)
      : AdNetworkAdapter(std::move(apiKey)), _amazonAppId(std::move(amazonAppId)) {}

  void Initialize(const std::vector<AdType>& adTypes) override;
  void OptIn() override;
  void OptOut() override;
  void SetDoNotSell(bool doNotSellValue) override;

 private:
  void OnSdkInitialized(bool isSuccess);

  // Kept from construction on, since the bids are started with it only in Initialize.
  const std::string _amazonAppId;
};

// The mediation for countries that the usual one doesn't serve.
class MaxAdNetworkMediation : public AdNetworkMediation<MaxAdNetworkMediation> {
 public:
  static engine::FieldList<MaxAdNetworkMediation> Fields() { return {}; }

 protected:
  const char* LogName() const override { return "MAX"; }
  std::unique_ptr<AdNetworkAdapter> MakeAdapter() override;
  std::shared_ptr<BannerAdProvider> MakeBanner() override;
  Units MakeUnits(AdType type) override;
};

}  // namespace game
