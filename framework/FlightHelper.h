#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "framework/FlightEvents.h"
#include "framework/FlightTableData.h"
#include "framework/GlobalContext.h"

namespace framework {

// The remote configuration, or "flight": tables of texts that the backend serves. In force is the last
// download, else what the game came with.
class FlightHelper : public engine::Object {
 public:
  static constexpr std::string_view FILE_NAME = "flight.txt";
  using DebugFlightCallback = std::function<void(bool isSuccess, const std::string& error)>;

  // ---- the tables in force, loaded when they are first asked for
  const FlightTableMap& FlightData();
  void LoadFlightData();
  void ReloadFlightData();

  // None when there is no such table.
  std::shared_ptr<const FlightTableData> GetFlightTableData(std::string_view tableName,
                                                            bool showWarningLog = true);
  static std::shared_ptr<const FlightTableData> GetTableData(std::string_view tableName,
                                                             bool showWarningLog = true) {
    return GlobalContext::Flight().GetFlightTableData(tableName, showWarningLog);
  }
  // What the game came with, whatever is in force: for a table that makes no sense.
  static std::shared_ptr<const FlightTableData> GetBuiltInTable(std::string_view tableName);
  template <class T>
  T GetFlightValue(std::string_view tableName, std::string_view key, std::string_view column,
                   const T& defaultValue = T(), bool showWarningLog = true) {
    try {
      const FlightTableData* table = FindTable(tableName, showWarningLog);
      return table ? table->GetValue(key, column, defaultValue, showWarningLog) : defaultValue;
    } catch (const std::exception& failure) {
      BvDebug::LogErrorFormat(
          kFlightTag, "Get flight value failed: tableName = {0}, key = {1}, column = {2}, error = {3}",
          tableName, key, column, failure.what());
      return defaultValue;
    }
  }
  template <class T>
  static T GetValue(std::string_view tableName, std::string_view key, std::string_view column,
                    const T& defaultValue = T(), bool showWarningLog = true) {
    return GlobalContext::Flight().GetFlightValue(tableName, key, column, defaultValue, showWarningLog);
  }
  // In the editor only, and until the next start.
  void SetFlightValue(std::string_view tableName, std::string_view key, std::string_view column,
                      const std::string& value);

  // ---- newer ones
  void DownloadFlight(int customFlightNumber = -1, bool forceDownload = false);
  // A download waits for this unless the build settings apply it at once.
  bool HasNewDownloadedData() const { return !tempFlightText_.empty(); }
  // Raises an engine::ConversionError when the download can't be read.
  void ApplyNewDownloadedData();
  int DownloadCount() const { return downloadCount_; }
  // What the backend calls the configuration that was put in force last.
  std::string LastUpdateHash() const;
  void SetLastUpdateHash(std::string_view hash);

  int FlightNumber() const { return flightNumber_; }
  // -1 in debug builds, 0 for the built-in text.
  int FlightNumberForLogging();

  // ---- for debugging: one certain configuration, for as long as the app's version stays
  int CertainFlightNumber();
  void SetCertainFlightNumber(int number);
  void DebugDownloadCertainFlight(DebugFlightCallback callback, int certainFlightNumber);
  void DebugDownloadDefaultFlight(DebugFlightCallback callback);

 private:
  const FlightTableData* FindTable(std::string_view tableName, bool showWarningLog);
  bool LoadCachedFlight();
  void ParseTextFlightData(const std::string& text);
  void SetNumberForLogging(int number);
  void OnFlightDownloaded(bool isSuccess, const std::string& result, const std::string& error);
  void CallDebugger(bool isSuccess, const std::string& error);

  FlightTableMap flightData_;
  bool isLoaded_ = false;
  int flightNumber_ = -1;
  int flightNumberForLogging_ = -1;
  int certainFlightNumber_ = -1;
  int downloadCount_ = 0;
  engine::TaskHandle waitingForNetwork_;
  std::string tempFlightText_;
  DebugFlightCallback debugFlightCallback_;
};

}  // namespace framework
