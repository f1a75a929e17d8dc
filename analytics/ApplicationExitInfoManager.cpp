/*
 * Asks an Android plugin how recent runs ended, logs an event for each new end of the main
 * process, and keeps totals of crashes and ANRs in the preferences. InitializeOnLoad() leads the
 * way: GetApplicationExitInfo() fetches the records, OnExitInfo() filters them,
 * ProcessNewExitInfo() picks and counts the new ones, and LogDeath() reports them. A stored
 * timestamp parts known records from new ones. After a change of version the totals are reset and
 * that timestamp is set to now, and the plugin isn't asked.
 */
#include "analytics/ApplicationExitInfoManager.h"

#include <algorithm>

#include "analytics/ZephraCloud.h"
#include "core/DateTimes.h"
#include "core/JsonAuthority.h"
#include "core/Parsing.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"
#include "platform/AndroidBridge.h"

namespace analytics {
namespace {

using engine::Format;
using engine::Preferences;

constexpr const char* kPlugin = "com.brimvel.applicationexitinfo.ApplicationExitInfoPlugin";
constexpr const char* kLastVersion = "LastAppVersion";
constexpr const char* kLastTimestamp = "LastProcessedTimestamp";
// The limit applies before other processes are filtered out, so their exits take up places among
// these five.
constexpr int kMostRecords = 5;

// A number that outlives the run.
struct Counter {
  const char* key;

  int Get() const { return Preferences::GetInt(key); }
  void Add(int count) const {
    if (count > 0) Preferences::SetInt(key, Get() + count);
  }
};
constexpr Counter kCrashes{"TotalCrashCount"};
constexpr Counter kPerceivedCrashes{"TotalUserPerceivedCrashCount"};
constexpr Counter kANRs{"TotalANRCount"};
constexpr Counter kPerceivedANRs{"TotalUserPerceivedANRCount"};

engine::PerRun<bool> wasInstability;

void SetLastProcessedTimestamp(int64_t millis) {
  // Milliseconds since 1970, such as 1704110400000, don't fit into a 32-bit int, so they are kept
  // as text.
  Preferences::SetText(kLastTimestamp, std::to_string(millis));
}

int64_t GetLastProcessedTimestamp() {
  // Text that can't be parsed gives 0, and records with a positive timestamp then count as new.
  return core::Parsing::TryParse<int64_t>(Preferences::GetText(kLastTimestamp)).value_or(0);
}

void ResetInstabilityCounts() {
  for (const Counter& counter : {kCrashes, kPerceivedCrashes, kANRs, kPerceivedANRs}) {
    Preferences::Delete(counter.key);
  }
}

// Other processes of the program have a name with a ":".
bool IsMainProcess(const ApplicationExitInfo& exit) {
  // The exact id passes first, then whatever has no colon. With the id "app", both "app" and
  // "other" pass, and "app:push" doesn't.
  return exit.processName == engine::Device::Current().applicationId ||
         exit.processName.find(':') == std::string::npos;
}

// The totals already include the whole batch, as ProcessNewExitInfo() has run before. With two new
// crashes after none, both events say total_crash_count 2.
void LogDeath(const ApplicationExitInfo& exit) {
  EventBuilder event = ZephraCloud::BuildEvent("App Death");
  event.Attribute("reason", exit.reason)
      .Attribute("reason_string", exit.reasonString)
      .Attribute("description", exit.description)
      .Attribute("timestamp", exit.timestamp)
      .Attribute("process_name", exit.processName)
      .Attribute("pid", exit.pid)
      .Attribute("importance", exit.importance)
      .Attribute("pss", exit.pss)
      .Attribute("rss", exit.rss)
      .Attribute("instability_type", exit.GetInstabilityType())
      .Attribute("total_crash_count", kCrashes.Get())
      .Attribute("user_perceived_crash_count", kPerceivedCrashes.Get())
      .Attribute("total_anr_count", kANRs.Get())
      .Attribute("user_perceived_anr_count", kPerceivedANRs.Get());
  // The two ANR texts are left out when empty, not sent as empty attributes.
  if (!exit.anrName.empty()) event.Attribute("anr_name", exit.anrName);
  if (!exit.anrStackTrace.empty()) event.Attribute("anr_stack_trace", exit.anrStackTrace);
  event.LogNow();
}

}  // namespace

int ApplicationExitInfoManager::TotalCrashCount() {
  return kCrashes.Get();
}
int ApplicationExitInfoManager::TotalUserPerceivedCrashCount() {
  return kPerceivedCrashes.Get();
}
int ApplicationExitInfoManager::TotalANRCount() {
  return kANRs.Get();
}
int ApplicationExitInfoManager::TotalUserPerceivedANRCount() {
  return kPerceivedANRs.Get();
}
bool ApplicationExitInfoManager::WasInstability() {
  return *wasInstability;
}

void ApplicationExitInfoManager::InitializeOnLoad() {
  const std::string& version = engine::Device::Current().applicationVersion;
  if (Preferences::GetText(kLastVersion) == version) {
    OnExitInfo(GetApplicationExitInfo(kMostRecords));
  } else {
    // How older versions ended is no matter of this one.
    ResetInstabilityCounts();
    // With the mark at now, the next start passes over exits from before this one, which belong to
    // the older version.
    SetLastProcessedTimestamp(static_cast<int64_t>(core::DateTimes::NowUnixMillis()));
    Preferences::SetText(kLastVersion, version);
  }
  Preferences::Flush();
}

ExitInfoResponse ApplicationExitInfoManager::GetApplicationExitInfo(int maxResults) {
  const auto refuse = [](const std::string& line, const std::string& error) {
    engine::Log::Error(line);
    // The success field keeps its default of false, by which OnExitInfo() knows that there is
    // nothing to process.
    return ExitInfoResponse{.error = error};
  };
  const auto plugin = platform::AndroidBridge::FindClass(kPlugin);
  if (!plugin) return refuse("Plugin not initialized", "Plugin not initialized");
  try {
    const auto text = plugin->Call<std::string>("getApplicationExitInfo", maxResults);
    auto response = core::JsonAuthority::TryRead<ExitInfoResponse>(text);
    // Caught just below, so an answer that can't be read is refused like a call that failed, and
    // the boot goes on.
    if (!response) throw platform::AndroidError("the answer can't be read");
    const size_t count = response->exitInfoList ? response->exitInfoList->size() : 0;
    engine::Log::Info(Format("Retrieved {0} exit info records", count));
    return std::move(*response);
  } catch (const std::exception& failure) {
    return refuse(std::string("Error calling plugin: ") + failure.what(), failure.what());
  }
}

void ApplicationExitInfoManager::OnExitInfo(const ExitInfoResponse& response) {
  if (!response.success) return engine::Log::Warning("Exit info check failed: " + response.error);
  if (!response.exitInfoList) return engine::Log::Warning("Exit exitInfoList is null");
  std::vector<ApplicationExitInfo> exits = *response.exitInfoList;
  if (exits.empty()) return;
  engine::Log::Info(Format("Found {0} exit records on app launch", exits.size()));
  // Filtered before anything is counted, so exits of other processes neither raise the totals nor
  // move the stored timestamp.
  std::erase_if(exits, [](const ApplicationExitInfo& exit) { return !IsMainProcess(exit); });
  if (exits.empty()) return engine::Log::Warning("No main process exits found");
  const auto news = ProcessNewExitInfo(exits);
  *wasInstability = std::ranges::any_of(
      news, [](const ApplicationExitInfo& exit) { return exit.IsCrash() || exit.IsANR(); });
  // Ends that are neither crash nor ANR are logged as well; they just don't set wasInstability.
  for (const ApplicationExitInfo& exit : news) LogDeath(exit);
}

// Relies on the list being ordered from newest to oldest: what stands before the first record at
// or below the stored timestamp is new. With the mark at 30 and records at 40, 30 and 20, the cut
// falls on 30 and just 40 is kept. In another order, new records behind a known one would be
// missed.
std::vector<ApplicationExitInfo> ApplicationExitInfoManager::ProcessNewExitInfo(
    const std::vector<ApplicationExitInfo>& exits) {
  const int64_t last = GetLastProcessedTimestamp();
  const auto firstKnown =
      std::ranges::find_if(exits, [last](const auto& exit) { return exit.timestamp <= last; });
  std::vector<ApplicationExitInfo> news(exits.begin(), firstKnown);
  if (news.empty()) return news;
  // Turned round so that LogDeath() reports the exits in the order in which they happened.
  std::ranges::reverse(news);

  const auto count = [&](bool (ApplicationExitInfo::*is)() const) {
    return static_cast<int>(std::ranges::count_if(news, is));
  };
  // The perceived counts are parts of the full ones, not additions to them: one crash in the
  // foreground raises both crash totals by 1.
  const int crashes = count(&ApplicationExitInfo::IsCrash);
  const int perceivedCrashes = count(&ApplicationExitInfo::IsUserPerceivedCrash);
  const int anrs = count(&ApplicationExitInfo::IsANR);
  const int perceivedANRs = count(&ApplicationExitInfo::IsUserPerceivedANR);
  kCrashes.Add(crashes);
  kPerceivedCrashes.Add(perceivedCrashes);
  kANRs.Add(anrs);
  kPerceivedANRs.Add(perceivedANRs);
  // The newest timestamp becomes the mark, so the same records given again yield nothing. The
  // maximum needs a list that isn't empty, which the early return above ensures.
  SetLastProcessedTimestamp(std::ranges::max(news, {}, &ApplicationExitInfo::timestamp).timestamp);
  engine::Log::Info(
      Format("Processed {0} new exit(s): {1} crashes ({2} user-perceived), {3} ANRs ({4} user-perceived). "
             "Total crashes: {5}, Total user_perceived_crashes: {6}, Total ANRs: {7}, Total "
             "user_perceived_ANRs: {8}",
             news.size(), crashes, perceivedCrashes, anrs, perceivedANRs, TotalCrashCount(),
             TotalUserPerceivedCrashCount(), TotalANRCount(), TotalUserPerceivedANRCount()));
  return news;
}

}  // namespace analytics
