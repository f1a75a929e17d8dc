#pragma once

#include <deque>

#include "analytics/ZephraCloud.h"
#include "framework/Singleton.h"
#include "game/services/LoggedEvent.h"

namespace game {

// The game's door to the analytics client. What is logged before the start-up has opened it waits there; of a
// player who has opted out nothing goes through.
class ZephraHelper : public framework::Singleton<ZephraHelper> {
 public:
  bool IsInit() const { return isInit; }
  bool IsEnabled() const;

  void Init();
  void LogEvent(std::string_view eventName, EventTexts attributes = {});
  // Goes with all events from now on: a number, bool or text, or a std::optional of one.
  template <class T>
  void SetCustomDimension(std::string_view dimension, T value) {
    analytics::ZephraCloud::Dimensions().Set(dimension, std::move(value));
  }

 private:
  struct CacheData {
    std::string eventName;
    EventTexts eventData;
  };

  void ProcessCachedEvents();
  static void SendLog(CacheData event);

  bool isInit = false;
  std::deque<CacheData> cacheDataQueue;
};

}  // namespace game
