#pragma once

#include <string>
#include <vector>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/ads/AdMediation.h"

namespace game {

enum class AdNetworkMediationType { ADMOB = 0, APPLOVIN = 1, LEVELPLAY = 2 };

// Chooses the mediation of this run, by the player's country, and the kinds of advertisements that he may
// see. While the game spares his device there are none at all.
class AdNetworkMediationInitializer : public framework::Singleton<AdNetworkMediationInitializer> {
 public:
  // Once; the callback comes when the choice was made. The mediation itself may need longer.
  void Init(engine::Callback<> callback = {});
  void WaitUntilInitialize(engine::Callback<> callback);
  bool IsInit() const { return isInit_; }
  AdNetworkMediationType CurrentAdNetworkMediation() const { return current_; }
  // The chosen one. None before, and in scenes without any.
  AdMediation* Mediation() const;
  // Brings back what was removed.
  void ReInit();

  // In lower case; empty while nobody knows.
  static std::string GetCurrentCountryCode();

 private:
  bool ShouldSkip(const std::string& reason);
  static engine::FrameTask WaitForCountry();
  void InitAdNetworkMediation();
  std::vector<AdType> FindAdTypes() const;
  static AdUnitOptions ReadOptions();

  AdNetworkMediationType current_ = AdNetworkMediationType::ADMOB;
  bool isInit_ = false;
  bool isInitializing_ = false;
  engine::CallbackList<> initCallback_;
  std::vector<std::string> hashLoggedReasons;
};

}  // namespace game
