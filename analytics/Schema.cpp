/*
 * Builds the logs for events, session starts and session closes on one shared base map of facts
 * about app and device. MakeBaseLog gives a log that map and the fields that are evaluated anew
 * for each log; the Make methods add their own fields and end with the custom dimensions.
 * InitBaseLog fills the map in place, which completes the logs made before it. After that, changes
 * from OverrideBase or from DeviceSpy's news go through EditBase, which copies a map that logs
 * still hold, so those logs keep what they had.
 */
#include "analytics/Schema.h"

#include <cmath>

#include "analytics/SessionMan.h"
#include "analytics/ZephraCloud.h"
#include "core/DateTimes.h"
#include "core/Strings.h"
#include "core/device/GeoIP.h"
#include "core/device/LittleBirdie.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/net/Reachability.h"

namespace analytics {
namespace {

using core::DateTimes;
using core::DeviceSpy;
using engine::DateTime;
using engine::TimeSpan;
using engine::Value;

int64_t WholeSeconds(TimeSpan span) {
  return std::llround(span.TotalSeconds());
}

DateTime DateOf(int64_t ticks) {
  return DateTime(ticks, DateTime::Zone::Utc);
}

int64_t UnixSeconds(int64_t ticks) {
  return std::llround(DateTimes::ToUnixSeconds(DateOf(ticks)));
}

std::string ServerDate(int64_t ticks) {
  return DateOf(ticks).Format(Schema::SERVER_DATE_FORMAT_STRING);
}

// ---- the base

Value GetDataConnString() {
  // Whatever is neither the carrier nor a local network falls through to "no_connection".
  switch (engine::GetReachability()) {
    case engine::Reachability::CarrierNetwork: return "cellular";
    case engine::Reachability::LocalNetwork: return "wifi";
    case engine::Reachability::None: break;
  }
  return "no_connection";
}

std::string NumbersOf(const core::SerialVersion& version) {
  std::string text;
  for (int i = 0; i < version.Length(); ++i) {
    // The dot goes before every part but the first: 14, 2 and 1 become "14.2.1".
    text += (i == 0 ? "" : ".") + std::to_string(version[static_cast<size_t>(i)]);
  }
  return text;
}

// A fact about the device that may change at any time.
struct DeviceFact {
  // Not unique: "IDFA" fills two keys, so one piece of news may touch several rows.
  std::string_view property;  // as DeviceSpy calls it
  std::string_view key;
  Value (*find)();
  // With WherePresent, later news only replaces a value that the base has already; it doesn't add
  // the key. A {} in the table means Always, the enumerator with the value 0.
  enum class Change { Always, WherePresent } change = Change::Always;
  bool isLowerCase = false;
};

constexpr auto kWherePresent = DeviceFact::Change::WherePresent;
const DeviceFact kDeviceFacts[] = {
    {"IDFA", "advertising_id", [] { return Value(DeviceSpy::IDFA()); }, kWherePresent},
    {"Brand", "brand", [] { return Value(DeviceSpy::Brand()); }},
    {"Browser", "browser", [] { return Value(DeviceSpy::Browser()); }},
    {"Carrier", "carrier", [] { return Value(DeviceSpy::Carrier()); }},
    {"CountryISOString", "country", [] { return Value(DeviceSpy::CountryISOString()); }, {}, true},
    {"TimezoneOffset", "device_timezone", [] { return Value(WholeSeconds(DeviceSpy::TimezoneOffset())); }},
    {"FallbackID", "install_uuid", [] { return Value(DeviceSpy::FallbackID()); }, kWherePresent},
    {"LanguageISOString", "language", [] { return Value(DeviceSpy::LanguageISOString()); }, {}, true},
    {"Model", "model", [] { return Value(DeviceSpy::Model()); }},
    {"UDID", "device_uuid", [] { return Value(DeviceSpy::UDID()); }, kWherePresent},
    {"IDFV", "android_id", [] { return Value(DeviceSpy::IDFV()); }, kWherePresent},
    {"IDFA", "google_advertising_id", [] { return Value(DeviceSpy::IDFA()); }, kWherePresent},
};

// An empty text says as little as none.
Value Tidy(const DeviceFact& fact, Value value) {
  // Only text is tidied; a number, such as the offset of the time zone, passes unchanged.
  auto* text = value.As<std::string>();
  if (!text) return value;
  if (text->empty()) return {};
  return fact.isLowerCase ? core::Strings::ToLower(std::move(*text)) : std::move(*text);
}

struct State {
  // Logs share it as it was when they were made. Before it is known it is filled in place, so that the first
  // logs get it too.
  std::shared_ptr<Value::Map> base = std::make_shared<Value::Map>();
  // Set once InitBaseLog has run. It switches EditBase from filling in place to copying on demand.
  bool isBaseKnown = false;
  // Getters, not values: MakeBaseLog runs them for each log, so that each gets its own uuid and
  // the push status of that moment.
  Value::Map dynamicBase{
      {"data_conn", ValueOf(&GetDataConnString)},
      {"has_push", ValueOf([] { return ZephraCloud::PushStyle() != PushDeliveryStyle::Disabled; })},
      {"limit_advertising", ValueOf(&DeviceSpy::IsTrackingLimited)},
      {"push_status", ValueOf([] { return PushDeliveryStyles::ToValue(ZephraCloud::PushStyle()); })},
      {"uuid", ValueOf(&core::Strings::MakeGUID)},
  };
  DimensionMap dimensions;
};
engine::PerRun<State> state;

// Every change to the base has to come through here. Once the base is known, a use count above 1
// means that a log still holds the map, so the change goes into a fresh copy that only later logs
// will share. Don't keep the reference beyond the making of another log, or writes through it
// would reach that log too.
Value::Map& EditBase() {
  if (state->isBaseKnown && state->base.use_count() > 1) {
    state->base = std::make_shared<Value::Map>(*state->base);
  }
  return *state->base;
}

// ---- logs

Log MakeBaseLog(std::string_view type, int64_t time) {
  Log log(state->base);
  for (const auto& [key, getter] : state->dynamicBase) {
    Value value = Getter::Evaluate(key, getter);
    // A getter that finds nothing leaves the field out of this log.
    if (!value.IsNone()) log.Set(key, std::move(value));
  }
  log.Set("type", type);
  log.Set("at", ServerDate(time));
  // Made from the same ticks as "at", which has only whole seconds.
  log.Set("at_millis", std::llround(DateTimes::ToUnixMillis(DateOf(time))));
  return log;
}

void AddDimensions(Log& log) {
  log.Set("custom_dimensions", state->dimensions.MakeUntrackedMap());
}

Value TextOf(const std::optional<std::string>& text) {
  return text ? Value(*text) : Value();
}

void OnLittleBirdieCheeped(std::string_view property, const DeviceSpy::LittleBirdie::Value& news) {
  // Goes through the whole table, since a property may have several rows. For example,
  // "CountryISOString" with the text "DE" is tidied to "de", written to the base under "country"
  // and handed on to BackFillSchemaValue.
  for (const DeviceFact& fact : kDeviceFacts) {
    if (fact.property != property) continue;
    if (fact.change == DeviceFact::Change::WherePresent && !state->base->Contains(fact.key)) continue;
    Value value;
    // News that is neither text nor a time span leaves the value None, as does an empty text.
    if (const auto* text = std::get_if<std::string>(&news)) value = Tidy(fact, *text);
    if (const auto* span = std::get_if<TimeSpan>(&news)) value = WholeSeconds(*span);
    EditBase()[fact.key] = value;
    // Whoever was quicker than the lookup comes from the same country.
    if (fact.key == "country" && !value.IsNone()) ZephraCloud::BackFillSchemaValue(fact.key, value);
  }
}

using Listener = DeviceSpy::LittleBirdie::PropertyAction;

}  // namespace

Log Schema::MakeEvent(const EventBuilder& event, int nth) {
  Log log = MakeBaseLog(LOGTYPE_EVENT, engine::Clock::UtcNow().Ticks());
  log.Set("name", event.EventName());
  log.Set("nth", nth);
  log.Set("session_uuid", TextOf(ZephraCloud::Sessions().Current().ID));
  // The event's own dimensions go into the shared state before AddDimensions reads it. So this log
  // carries them already, and so do later ones until they are changed. A dimension whose getter
  // finds nothing keeps its former value.
  for (const auto& [name, value] : event.Dimensions()) {
    Value found = Getter::Evaluate(name, value);
    if (!found.IsNone()) state->dimensions.Set(name, std::move(found));
  }
  if (!event.Attributes().empty()) log.Set("custom", Getter::Evaluate(event.TakeAttributes()));
  AddDimensions(log);
  return log;
}

Log Schema::MakeSessionStart(const Session& curr, const Session& prev) {
  // Dated with the last change, which for a resumed session is the return; "session_started" below
  // still tells the first start.
  Log log = MakeBaseLog(LOGTYPE_SESSION_START, curr.Updated);
  const int64_t start = curr.FirstStart();
  log.Set("session_uuid", TextOf(curr.ID));
  // True when the earlier session began before the UTC midnight that opens this one's day: 23:50
  // and then 00:10 gives true, 09:00 and then 15:00 gives false. A session that goes on is passed
  // as both, which gives false; one that never started has 0 ticks, which gives true.
  log.Set("first_session_today", DateOf(prev.FirstStart()) < DateOf(start).Date());
  log.Set("session_started", UnixSeconds(start));
  if (prev || prev.ID) {
    log.Set("last_session_ended", UnixSeconds(prev.Closed));
    log.Set("last_session_started", UnixSeconds(prev.FirstStart()));
    // Closed is 0 while a session is open, and then there is no gap to measure. A close at
    // 12:10:00 and a start at 12:12:30 give 150.
    if (prev.Closed > 0) log.Set("sec_since_last_session", WholeSeconds(TimeSpan(start - prev.Closed)));
  }
  AddDimensions(log);
  return log;
}

Log Schema::MakeSessionClose(const Session& curr, const Session& prev) {
  Log log = MakeBaseLog(LOGTYPE_SESSION_CLOSE, curr.Closed);
  log.Set("session_uuid", TextOf(curr.ID));
  log.Set("closed_at", ServerDate(curr.Closed));
  log.Set("last_session_started", UnixSeconds(prev.FirstStart()));
  log.Set("last_session_ended", UnixSeconds(prev.Closed));
  // Measured up to the close, not up to the making of the log, and without the pauses.
  log.Set("total_session_sec", WholeSeconds(curr.CalcDuration(curr.Closed)));
  AddDimensions(log);
  return log;
}

void Schema::InitBaseLog(bool overwrite) {
  Value::Map& base = EditBase();
  const auto put = [&](std::string_view key, Value value) {
    // Unless told to overwrite, this spares what OverrideBase has put there before the start, such
    // as a "birth_date" from the backend.
    if (overwrite || !base.Contains(key)) base[key] = std::move(value);
  };
  const core::SerialVersion& client = ZephraCloud::ClientVersion();
  put("library_ver", engine::Format("{0}.{1}.{2}", client.Major(), client.Minor(), client.Patch()));
  put("user_type", "known");
  put("app_ver", engine::Device::Current().applicationVersion);
  put("platform", engine::EnumText(engine::Device::Current().system));
  put("bundle_id", ZephraCloud::AppBundleID());
  const SessionMan& sessions = ZephraCloud::Sessions();
  put("birth_date", UnixSeconds(sessions.BirthDay().Ticks()));
  put("device_new", sessions.BornToday());
  put("os_ver", NumbersOf(DeviceSpy::OSVersion()));
  for (const DeviceFact& fact : kDeviceFacts) put(fact.key, Tidy(fact, fact.find()));
  // Facts without a value are dropped rather than sent as None. A WherePresent fact dropped here
  // also ignores later news, since its key is gone.
  base.RemoveIf([](const std::string&, const Value& value) { return value.IsNone(); });
  state->isBaseKnown = true;
}

bool Schema::HasBeaverIssues() {
  return !state->isBaseKnown;
}

void Schema::OverrideBase(std::string_view key, Value value) {
  // A key lives either here or in the base. A getter left behind would be evaluated for each log
  // and set over the fixed value: after overriding "has_push" with true, logs would still ask for
  // the push style.
  state->dynamicBase.Remove(key);
  if (value.As<Getter>()) {
    // The reverse case: the fixed value goes, so that a getter that returns None really leaves the
    // field out.
    EditBase().Remove(key);
    state->dynamicBase[key] = std::move(value);
  } else if (value.IsNone()) {
    EditBase().Remove(key);
  } else {
    EditBase()[key] = std::move(value);
  }
}

DimensionMap& Schema::Dimensions() {
  return state->dimensions;
}

void Schema::SetupDeviceSpyListener() {
  DeviceSpy::LittleBirdie::OnCheepCheep() += Listener::To<&OnLittleBirdieCheeped>();
}

void Schema::StrikeDeviceSpyListener() {
  DeviceSpy::LittleBirdie::OnCheepCheep() -= Listener::To<&OnLittleBirdieCheeped>();
}

void Schema::RequestGeoIP(core::TimeInterval requestInterval) {
  DeviceSpy::GeoIP::FetchIfStale(requestInterval, ZephraCloud::DEFAULT_WWW_TIMEOUT);
}

}  // namespace analytics
