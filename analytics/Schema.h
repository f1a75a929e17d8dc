#pragma once

#include "analytics/DimensionMap.h"
#include "analytics/EventBuilder.h"
#include "analytics/Log.h"
#include "analytics/Session.h"
#include "core/TimeInterval.h"

namespace analytics {

// What the logs look like that the backend gets: the base that they all have, which is known only after the
// start, and what is said of events and sessions.
class Schema {
 public:
  // Fields of the base, for whoever wants to replace them.
  enum class Base : int32_t {
    advertising_id = 1,
    android_id,
    app_ver,
    at,
    at_millis,
    birth_date,
    brand,
    browser,
    bundle_id,
    carrier,
    city_name,
    country,
    data_conn,
    device_new,
    device_timezone,
    device_uuid,
    google_advertising_id,
    has_push,
    install_uuid,
    language,
    library_ver,
    limit_advertising,
    model,
    os_ver,
    platform,
    push_status,
    region,
    session_uuid,
    type,
    user_type,
    uuid,
  };

  static constexpr std::string_view LOGTYPE_EVENT = "e";
  static constexpr std::string_view LOGTYPE_SESSION_START = "s";
  static constexpr std::string_view LOGTYPE_SESSION_CLOSE = "c";
  static constexpr std::string_view SERVER_DATE_FORMAT_STRING = "yyyy-MM-dd HH:mm:ss";

  static Log MakeEvent(const EventBuilder& event, int nth);
  static Log MakeSessionStart(const Session& curr, const Session& prev);
  static Log MakeSessionClose(const Session& curr, const Session& prev);

  // Finds out the base, also for the logs that were made before. What is there already stays, unless it is to
  // be overwritten.
  static void InitBaseLog(bool overwrite = false);
  // Whether logs still lack it.
  static bool HasBeaverIssues();
  // For all later logs: a value, or a getter that is asked for each of them. None takes the field out.
  static void OverrideBase(std::string_view key, engine::Value value);

  static DimensionMap& Dimensions();

  // Keeps the base up to date.
  static void SetupDeviceSpyListener();
  static void StrikeDeviceSpyListener();
  // Has the country looked up, unless that was done within the interval.
  static void RequestGeoIP(core::TimeInterval requestInterval);
};

}  // namespace analytics
