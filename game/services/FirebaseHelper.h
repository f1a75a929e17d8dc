#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/base/Value.h"
#include "framework/Singleton.h"

namespace game {

// The outside service for analytics, crashes and push messages. What is logged before it is ready waits; of a
// player who has opted out it hears nothing.
class FirebaseHelper : public framework::Singleton<FirebaseHelper> {
 public:
  // The callback comes once, also when the service can't be used.
  void Init(std::function<void()> callback);
  bool IsInit() const { return isInit_; }

  void LogEvent(const std::string& eventName) { LogEventWithParameters(eventName, {}); }
  void LogEventWithParameters(const std::string& eventName, engine::Value::Map parameters);
  // For whoever looks into a crash.
  void LogEventToCrashlytics(const std::string& eventName);
  void LogException(const std::exception& failure);

  // Empty until the service has given one to this device.
  const std::string& FirebaseToken() const { return firebaseToken_; }
  // The callback comes once the token for push messages is known.
  void FetchFirebaseToken(std::function<void(const std::string& token)> callback);
  void SubscribeAsync(const std::string& topic);
  void UnsubscribeAsync(const std::string& topic);

  void OptIn() { SetCollecting(true); }
  void OptOut() { SetCollecting(false); }

 private:
  struct CacheData {
    std::string eventName;
    engine::Value::Map parameters;
  };

  void OnDependenciesChecked(bool isAvailable);
  void OnTokenReceived(const std::string& token);
  void ProcessCachedEvents();
  void SetCollecting(bool isCollecting);
  void SetUseerId();
  void UpdateCrashlyticsKey();

  bool isInit_ = false;
  std::string firebaseToken_;
  std::function<void()> initCallback_;
  std::deque<CacheData> cacheDataQueue_;
};

}  // namespace game
