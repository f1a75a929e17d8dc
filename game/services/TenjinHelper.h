#pragma once

#include <deque>
#include <string>

#include "framework/Singleton.h"
#include "game/services/IapEvents.h"

namespace game {

// The outside service that finds out where players come from. What it shall hear before it was started waits.
class TenjinHelper : public framework::Singleton<TenjinHelper> {
 public:
  // With the player's choices first. Raises a platform::ServiceError when the service refuses.
  void Init();
  bool IsInit() const { return isInit_; }
  // What it calls this installation.
  static std::string AnalyticsInstallationId();

  static void LogEvent(const std::string& eventName) { Instance().SendEvent(eventName); }
  // A purchase that is complete.
  static void Transaction(const OnIapEvent& data);
  // What an advertisement has earned: the mediation tells it by itself, or we do, as JSON.
  static void SubscribeImpressions();
  static void SendAdmobImpressionFromJson(const std::string& json);

  void OptIn();
  void OptOut();

 private:
  void SendEvent(const std::string& eventName);
  void SetTenjinOptInOut();
  void SetTenjinConsentDMA();
  void Connect();
  void SendCacheEvents();

  bool isInit_ = false;
  std::deque<std::string> cacheEventQueue_;
  std::deque<OnIapEvent> cacheTransactionQueue_;
  std::deque<std::string> cachedAdmobImpressionQueue_;
};

}  // namespace game
