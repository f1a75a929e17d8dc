#pragma once

#include "analytics/DimensionMap.h"
#include "analytics/EgressFailurePolicy.h"
#include "analytics/Endpoints.h"
#include "analytics/EventBuilder.h"
#include "analytics/PushDeliveryStyle.h"
#include "core/AssetSingleton.h"
#include "core/SerialVersion.h"
#include "core/ThingEvent.h"
#include "core/TimeInterval.h"

namespace analytics {

class SessionMan;

// The analytics client: tells the maker's backend what happens in the game, now or when there is a network
// again. Nothing here fails towards the caller, and nothing is collected of a player who has opted out.
//
//   ZephraCloud::LogEvent("level_up", {{"level", 3}});
//   ZephraCloud::Dimensions().Set("newest_store", "bakery");     goes with all logs from here on
//
// The object itself is the client's settings, in content/settings/ZephraCloud.settings.
class ZephraCloud : public core::AssetSingleton<ZephraCloud> {
 public:
  using Attributes = engine::Value::Map;
  class Advanced;

  // ---- events
  // The attributes come on top of those of a template of that name.
  static void LogEvent(const std::string& eventName, Attributes attributes = {});
  // To be filled and logged by the caller. It begins with the pieces of that template, if there is one.
  static EventBuilder BuildEvent(std::string eventName, std::string_view basedOn = {});
  static EventBuilder BuildEvent(std::string eventName, const EventBuilder& basedOn);
  // Made when it is missing.
  static EventBuilder GetEventTemplate(const std::string& eventName);
  static bool DeleteEventTemplate(std::string_view eventName);

  static DimensionMap& Dimensions();
  static void NotifyPushPreference(PushDeliveryStyle style);
  // Doesn't wait for the next upload.
  static void SendLogsNow(EgressFailurePolicy policy = EgressFailurePolicy::OffloadToDisk);

  // ---- the start: these are steps of the boot
  static void LoadSettings() { Load(); }
  static void SetupStaticEvents();

  // ---- what happens to the program; for whoever has set OverrideApplicationEvents
  static void OnFocusChanged(bool isFocused);
  static void OnLowMemory();
  static void OnQuitting();

  // ---- its state
  static bool IsCollecting();
  static bool IsReadyToUpload();
  static const std::string& AppBundleID();
  static core::SerialVersion ClientVersion();
  static std::string DataDirectory();
  static PushDeliveryStyle PushStyle();
  static const Endpoints& CurrentEndpoints();
  static SessionMan& Sessions();

  // ---- settings
  static constexpr int DEFAULT_WWW_TIMEOUT = 30;  // seconds

  core::SerialVersion m_ClientVersion;
  std::string m_AppBundleID;  // the program's own one when it is empty or begins with "-"
  std::string m_APIKey;       // that of the deployment when it is empty
  bool m_AutoInitialize = true;
  bool m_AutoLoadLogsFromDisk = true;
  bool m_AutoStartRuntimeUploading = true;
  bool m_OverrideApplicationEvents = false;
  core::TimeInterval m_RuntimeUploadInterval = core::TimeInterval::OfSeconds(45);
  // Whoever is back by then goes on with his session; when it is negative, until midnight.
  core::TimeInterval m_MultitaskGraceInterval = core::TimeInterval::OfSeconds(60);
  core::TimeInterval m_GeoIPRequestInterval = core::TimeInterval::OfDays(30);
  core::TimeInterval m_BatchedPerfEventInterval = core::TimeInterval::OfSeconds(30);
  int m_LogQueueCapacity = 7;  // 0 for no limit
  Endpoints m_Endpoints;
  core::VoidEvent m_OnLogsSent;
  static auto Fields() {
    return AssetSingleton::Fields() +
           engine::Fields<&ZephraCloud::m_ClientVersion, &ZephraCloud::m_AppBundleID, &ZephraCloud::m_APIKey,
                          &ZephraCloud::m_AutoInitialize, &ZephraCloud::m_AutoLoadLogsFromDisk,
                          &ZephraCloud::m_AutoStartRuntimeUploading,
                          &ZephraCloud::m_OverrideApplicationEvents, &ZephraCloud::m_RuntimeUploadInterval,
                          &ZephraCloud::m_MultitaskGraceInterval, &ZephraCloud::m_GeoIPRequestInterval,
                          &ZephraCloud::m_BatchedPerfEventInterval, &ZephraCloud::m_LogQueueCapacity,
                          &ZephraCloud::m_Endpoints, &ZephraCloud::m_OnLogsSent>();
  }

  // ---- for the client's own parts
  static void ReceiveEventTemplate(const EventBuilder& event);
  static void ReceiveLogEvent(const EventBuilder& event, bool isRetry = false);
  // Logs that still wait learn what was found out late.
  static void BackFillSchemaValue(std::string_view key, const engine::Value& value);
  static void NotifyLogsSent();
  // Lasts as long as the client, whatever scene is left.
  static void Run(engine::FrameTask task);

 protected:
  void OnEnabled() override;

 private:
  struct Globals;

  static void SetupAPIRequirements(bool squelch = false);
  static void RefreshLogQueueConfig();
  static void AfterMultitaskIn();
  static void BeforeMultitaskOut();
  static void OnOptOut();
};

}  // namespace analytics
