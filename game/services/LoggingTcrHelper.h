#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/Singleton.h"
#include "game/services/AdEvents.h"
#include "game/services/IapEvents.h"

namespace game {

// Counts launches and advertisements, and tells of them where it is decided what a new player may cost.
class LoggingTcrHelper : public framework::Singleton<LoggingTcrHelper> {
 public:
  // Tells of the launch too.
  void Init();

  // Counts a launch or a return, and tells of it: "fresh" or "multitask".
  void LogSession(const std::string& type);

  // The first day is 1.
  int DayOfPlaying();
  engine::DateTime FirstLaunchDate();  // local
  // Its purchases are no news.
  void AddIgnoreIapId(const std::string& productId) { ignoreIapIdList_.push_back(productId); }

 private:
  engine::DateTime RecordFirstLaunchTime();
  void LogAppLaunch();
  void OnAdsEvent(OnAdsEventV2& event);
  void OnAdsNoFill(OnAdsNoFillEvent& event);
  void OnIap(OnIapEvent& event);

  std::vector<std::string> ignoreIapIdList_;
};

}  // namespace game
