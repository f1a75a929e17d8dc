#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "framework/Singleton.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

// The advertisement that is shown when the game opens, from the player's second time on, and when he comes
// back to it after a while. Whoever has bought anything sees none.
class AppOpenAdsManager : public framework::Singleton<AppOpenAdsManager> {
 public:
  // Once there may be advertisements.
  void Init();
  // It may still come in this run. Never where the game has none of these.
  bool IsFirstTime() const { return !isChecked_ && EnableFeatureTable::EnableAppOpenAds(); }
  bool IsAdAvailable() const;
  // The first call shows the one of the launch, or that is owed until the player comes back.
  void CheckIfShowFirstAd();
  static bool IsShowingAd();
  // "ready", "no fill", "not met", or "exempt" for who has paid.
  std::string GetAdFillState() const;

 private:
  void ShowAppOpenAd(const std::string& source);
  void OnLeave();
  void OnReturn();
  void DisableAds() { isEnabled_ = false; }

  bool isEnabled_ = false;
  bool isChecked_ = false;
  bool isFirstTimeNotShown = false;
  bool isEnableShowAd = false;       // when he comes back
  engine::DateTime nextShowingTime;  // not before
};

}  // namespace game
