#pragma once

#include <string>

#include "framework/Singleton.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

// The advertisement that is shown when the game opens.
class AppOpenAdsManager : public framework::Singleton<AppOpenAdsManager> {
 public:
  // It may still come in this run. Never where the game has none of these.
  bool IsFirstTime() const { return !isChecked_ && EnableFeatureTable::EnableAppOpenAds(); }
  bool IsAdAvailable() const { return false; }
  void CheckIfShowFirstAd() { isChecked_ = true; }
  std::string GetAdFillState() const { return "no fill"; }

 private:
  bool isChecked_ = false;
};

}  // namespace game
