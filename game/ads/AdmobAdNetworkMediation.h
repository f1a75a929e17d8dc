#pragma once

#include "game/ads/AdMediation.h"
#include "platform/ads/MobileAds.h"

namespace game {

class AdmobAdNetworkAdapter : public AdNetworkAdapter {
 public:
  using AdNetworkAdapter::AdNetworkAdapter;

  void Initialize(const std::vector<AdType>& adTypes) override;
  void OptIn() override;
  void OptOut() override;
  void SetDoNotSell(bool doNotSellValue) override;

 private:
  void OnSdkInitialized(const std::optional<std::vector<platform::MobileAds::Adapter>>& adapters);
};

// The usual mediation. It alone has something to show when the game opens.
class AdmobAdNetworkMediation : public AdNetworkMediation<AdmobAdNetworkMediation> {
 public:
  static engine::FieldList<AdmobAdNetworkMediation> Fields() { return {}; }

 protected:
  const char* LogName() const override { return "AdMob"; }
  std::unique_ptr<AdNetworkAdapter> MakeAdapter() override;
  std::shared_ptr<BannerAdProvider> MakeBanner() override;
  Units MakeUnits(AdType type) override;
  Preloaded MakePreloaded(AdType type) override;
  bool LoadsEarly() const override { return true; }
};

}  // namespace game
