#pragma once

#include "analytics/Schema.h"
#include "analytics/SessionMan.h"
#include "analytics/ZephraCloud.h"

namespace analytics {

// The client by hand, for hosts that know better than its settings when it shall do what.
class ZephraCloud::Advanced {
 public:
  static bool IsAutoInitialized() { return !Current() || Current()->m_AutoInitialize; }
  static bool IsManualInitialized() { return IsReadyToUpload() && !IsAutoInitialized(); }
  static Session ThisSession() { return Sessions().Current(); }
  static Session LastSession() { return Sessions().Previous(); }

  // ---- intervals: those of the settings in force, else the usual ones. Setting them needs settings.
  static core::TimeInterval MultitaskGraceInterval() {
    return Setting(&ZephraCloud::m_MultitaskGraceInterval);
  }
  static core::TimeInterval GeoIPRequestInterval() { return Setting(&ZephraCloud::m_GeoIPRequestInterval); }
  static core::TimeInterval BatchedPerfEventInterval() {
    return Setting(&ZephraCloud::m_BatchedPerfEventInterval);
  }
  static void SetMultitaskGraceInterval(core::TimeInterval interval);
  static void SetGeoIPRequestInterval(core::TimeInterval interval);
  static void SetBatchedPerfEventInterval(core::TimeInterval interval);

  // Whenever the backend has taken logs; if the settings enable that event.
  static void AddLogsSentListener(engine::Callback<> listener);
  static void RemoveLogsSentListener(const engine::Callback<>& listener);

  // An empty text leaves what the settings say.
  static void ManualInitialize(const std::string& appBundleID = {}, const std::string& apiKey = {});

  // ---- logs
  // Into the next file, with or without a new session.
  static void SendLogsToDisk(bool turnover = false);
  static void LoadLogsOnDisk();
  static void StartPeriodicUploading();
  static void StartPeriodicUploading(core::TimeInterval period);
  // A value, or a function that gives one; see ValueOf. `backfill` also changes the logs that wait.
  template <class T>
  static void OverrideSchemaValue(Schema::Base key, T value, bool backfill = false) {
    OverrideSchemaValue(key, ValueOf(std::move(value)), backfill);
  }
  static void OverrideSchemaValue(Schema::Base key, engine::Value value, bool backfill);
  static void TurnoverSession();

  // ---- ends
  static void HaltBackgroundProcesses();
  // For the rest of the run.
  static void DisableLocalCollection();
  static void ClearDataOnDisk();
  // Forgets everything that waits, collects nothing more, and raises a QRTClientException if asked to.
  static void Panic(bool throws = false);

 private:
  static core::TimeInterval Setting(core::TimeInterval ZephraCloud::*interval);
  static void Change(std::string_view name, core::TimeInterval ZephraCloud::*interval,
                     core::TimeInterval value);
};

}  // namespace analytics
