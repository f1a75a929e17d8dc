#pragma once

#include "engine/scene/Component.h"
#include "game/ads/AdsHelper.h"
#include "platform/ads/FullScreenAd.h"

namespace game {

// Keeps one advertisement that covers the screen ready for the AdsHelper, and reports to it what came of it.
class MaxSdkUnit : public engine::Object {
 public:
  // What the helper calls the outcomes of one kind.
  struct Reports {
    platform::AdFormat format;
    void (AdsHelper::*succeed)(double value, const std::string& networkName);
    void (AdsHelper::*fail)(double value, const std::string& error, int errorCode,
                            const std::string& networkName);
    void (AdsHelper::*close)();
  };

  explicit MaxSdkUnit(const Reports& reports) : reports_(reports) {}

  // From then on it loads by itself.
  void Start(const std::string& adUnitId);
  bool IsReady() const { return ad_ && ad_->CanBeShown(); }
  void Show();

  double FillTime() const { return readyTime_ - loadTime_; }  // seconds that the last load took
  double WaitTime() const;                                    // and since then

 private:
  void Load();
  void OnLoaded(const platform::FullScreenAdHandle& ad, const platform::AdError& error);
  void CheckAvailability();
  void OnDisplayed();
  void OnRewarded();
  void OnHidden();
  void OnFailedToDisplay(const platform::AdError& error);
  void OnRevenuePaid(const platform::AdValue& value);
  // In place of what was to come next.
  void Next(void (MaxSdkUnit::*step)(), float seconds);

  const Reports& reports_;
  std::string adUnitId_;
  platform::FullScreenAdHandle ad_;
  std::string networkName_;  // of the one that is shown
  double revenue_ = 0;       // as far as it is known
  int retryAttempt_ = 0;
  double loadTime_ = 0;
  double readyTime_ = 0;
  engine::TaskHandle next_;
};

}  // namespace game
