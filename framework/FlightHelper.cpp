#include "framework/FlightHelper.h"

#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Content.h"
#include "framework/ApplicationInfo.h"
#include "framework/FileHelper.h"
#include "framework/FlightFaults.h"
#include "framework/FlightServerResponseParser.h"
#include "framework/FlightWriter.h"
#include "framework/HttpRequest.h"
#include "framework/Paths.h"
#include "framework/SaveKeys.h"
#include "framework/UtilityApi.h"

namespace framework {
namespace {

using engine::Preferences;

// Another version of the app may need tables that an older download doesn't have.
bool IsFirstLaunchOrVersionChanged() {
  return !Preferences::Has(SaveKeys::LAST_FLIGHT_APP_VERSION) ||
         Preferences::GetText(SaveKeys::LAST_FLIGHT_APP_VERSION) != ApplicationInfo::Version();
}

bool HasCache() {
  return !IsFirstLaunchOrVersionChanged() &&
         FileHelper::IsFileExist(Paths::FlightCacheDirectory(), FlightHelper::FILE_NAME);
}

FlightServerResponseParser::Flight ReadBuiltIn() {
  FlightWriter builtIn;
  builtIn.AddFolder("tables");
  if (builtIn.IsEmpty()) return {};
  return FlightServerResponseParser::ParseFlight(builtIn.Write());
}

engine::PerRun<FlightTableMap> builtInTables;
// What the game came with, none when it has no such table. Where a download is in force few are ever asked
// for, and each start would wait for the others.
std::shared_ptr<FlightTableData> FindBuiltInTable(std::string_view name) {
  if (const auto* table = builtInTables->Find(name)) return *table;
  FlightWriter builtIn;
  const std::string file = engine::Format("tables/{0}.csv", name);
  if (engine::Content::Exists(file)) builtIn.AddTable(std::string(name), engine::Content::Read(file), file);
  auto& table = (*builtInTables)[name];
  if (!builtIn.IsEmpty()) table = FlightServerResponseParser::ParseFlight(builtIn.Write()).tables[name];
  return table;
}

// This month's event may be in it, and whoever plays on the way starts in a tunnel now and then.
engine::FrameTask DownloadOnceOnline() {
  co_await engine::Until(&engine::IsOnline);
  GlobalContext::Flight().DownloadFlight();
}

std::string KeyOfCertainFlight() {
  return std::string(SaveKeys::DEBUG_FLIGHT_NUMBER) + ApplicationInfo::Version();
}

}  // namespace

// ---- the tables in force

const FlightTableMap& FlightHelper::FlightData() {
  if (!isLoaded_) LoadFlightData();
  return flightData_;
}

void FlightHelper::ReloadFlightData() {
  isLoaded_ = false;
  flightData_ = {};
  LoadFlightData();
}

void FlightHelper::LoadFlightData() {
  FlightFaults::Forget();
  if (LoadCachedFlight()) return;
  BvDebug::Log("use binary flight");
  FlightServerResponseParser::Flight flight = ReadBuiltIn();
  if (flight.tables.empty()) {
    BvDebug::LogError(kFlightTag, "Flight data is not available");
    return;
  }
  flightData_ = flight.tables;
  *builtInTables = std::move(flight.tables);
  isLoaded_ = true;
  flightNumber_ = flight.flightNumber;
  SetNumberForLogging(0);
}

bool FlightHelper::LoadCachedFlight() {
  if (!HasCache()) return false;
  try {
    ParseTextFlightData(FileHelper::LoadFile(Paths::FlightCacheDirectory(), FILE_NAME, false).value());
    return true;
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat(kFlightTag, "The last download can't be read and is dropped: {0}",
                            failure.what());
    FileHelper::DeleteFile(Paths::FlightCacheDirectory(), FILE_NAME);
    SetLastUpdateHash("");
    return false;
  }
}

void FlightHelper::ParseTextFlightData(const std::string& text) {
  auto flight = FlightServerResponseParser::ParseFlight(text);
  FlightFaults::Forget();
  flightData_ = std::move(flight.tables);
  isLoaded_ = true;
  flightNumber_ = flight.flightNumber;
  SetNumberForLogging(flight.flightNumber);
  SetLastUpdateHash(flight.lastUpdateHash);
}

const FlightTableData* FlightHelper::FindTable(std::string_view tableName, bool showWarningLog) {
  if (!FlightData().Contains(tableName)) {
    if (const auto older = FindBuiltInTable(tableName)) flightData_[tableName] = older;
  }
  const auto* table = flightData_.Find(tableName);
  if (!table && showWarningLog) BvDebug::LogWarningFormat(kFlightTag, "Table {0} doesn't exist", tableName);
  return table ? table->get() : nullptr;
}

std::shared_ptr<const FlightTableData> FlightHelper::GetFlightTableData(std::string_view tableName,
                                                                        bool showWarningLog) {
  try {
    return FindTable(tableName, showWarningLog) ? *flightData_.Find(tableName) : nullptr;
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat(kFlightTag, "Get flight table {0} failed, error = {1}", tableName,
                            failure.what());
    return nullptr;
  }
}

std::shared_ptr<const FlightTableData> FlightHelper::GetBuiltInTable(std::string_view tableName) {
  return FindBuiltInTable(tableName);
}

void FlightHelper::SetFlightValue(std::string_view tableName, std::string_view key, std::string_view column,
                                  const std::string& value) {
  if (!engine::Device::Current().isEditor) return;
  try {
    FlightData();
    if (const auto* table = flightData_.Find(tableName)) {
      (*table)->SetValue(key, column, value);
    } else {
      BvDebug::LogErrorFormat(kFlightTag, "Table {0} doesn't exist", tableName);
    }
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat(kFlightTag,
                            "Set flight value failed: tableName = {0}, key = {1}, column = {2}, error = {3}",
                            tableName, key, column, failure.what());
  }
}

// ---- newer ones

void FlightHelper::DownloadFlight(int customFlightNumber, bool forceDownload) {
  const EnvironmentVariables& environment = GlobalContext::Environment();
  const int number = customFlightNumber != -1 ? customFlightNumber : CertainFlightNumber();
  HttpRequest::Fields fields{{"appName", environment.CurrentPlatform().appName},
                             {"version", ApplicationInfo::Version()},
                             {"udid", ApplicationInfo::Udid()},
                             {"flight", number != -1                 ? std::to_string(number)
                                        : environment.IsDebugBuild() ? "test"
                                                                     : "live"}};
  if (environment.enableFlightLastHash && !forceDownload) {
    FlightData();  // drops a damaged cache
    // Without a cache the built-in text is in force, which the backend must not mistake for the last
    // download.
    fields["lastUpdateHash"] = HasCache() ? LastUpdateHash() : "";
  }
  HttpRequest::Send(
      CorvexConsts::API_FLIGHT2_GET_DATA, std::move(fields),
      [self = engine::Ref(this)](bool isSuccess, const std::string& result, const std::string& error) {
        if (self) self->OnFlightDownloaded(isSuccess, result, error);
      });
}

void FlightHelper::OnFlightDownloaded(bool isSuccess, const std::string& result, const std::string& error) {
  ++downloadCount_;
  if (!isSuccess) {
    EventCenter::PostEvent(
        OnFlightDownloadedEvent{.isSuccess = false, .flightNumber = flightNumber_, .error = error});
    BvDebug::LogErrorFormat(kFlightTag, "Download flight failed: {0}", error);
    if (!engine::IsOnline() && !waitingForNetwork_) {
      GlobalContext::Instance()->StartTask(waitingForNetwork_, DownloadOnceOnline());
    }
    return;
  }
  try {
    const EnvironmentVariables& environment = GlobalContext::Environment();
    if (environment.enableFlightLastHash && result.find("{\"status\":\"skip\"}") != std::string::npos) {
      BvDebug::DebugFormat(kFlightTag, "Flight skip download");
      EventCenter::PostEvent(OnFlightDownloadedEvent{
          .isSuccess = true, .flightNumber = flightNumber_, .error = "Flight skip download"});
      CallDebugger(true, "");
      return;
    }
    tempFlightText_ = result;
    if (environment.autoApplyDownloadedFlight) {
      ApplyNewDownloadedData();
    } else {
      EventCenter::PostEvent(OnFlightDownloadedEvent{.isSuccess = true, .flightNumber = -2});
    }
  } catch (const std::exception& failure) {
    CallDebugger(false, failure.what());
    BvDebug::LogErrorFormat(kFlightTag, "Flight download failed, error = {0}, result = {1}", failure.what(),
                            result);
  }
}

void FlightHelper::ApplyNewDownloadedData() {
  if (tempFlightText_.empty()) return;
  ParseTextFlightData(tempFlightText_);
  const std::string text = std::exchange(tempFlightText_, {});
  // What was not kept has to be sent again, whatever the backend thinks.
  if (!FileHelper::SaveFile(Paths::FlightCacheDirectory(), FILE_NAME, text, false)) SetLastUpdateHash("");
  Preferences::SetText(SaveKeys::LAST_FLIGHT_APP_VERSION, ApplicationInfo::Version());
  Preferences::Flush();
  BvDebug::DebugFormat(kFlightTag, "Flight #{0} downloaded", flightNumber_);
  EventCenter::PostEvent(OnFlightDownloadedEvent{.isSuccess = true, .flightNumber = flightNumber_});
  EventCenter::PostEvent<OnFlightUpdateEvent>();
  CallDebugger(true, "");
}

std::string FlightHelper::LastUpdateHash() const {
  return Preferences::GetText(SaveKeys::LAST_UPDATE_HASH);
}

void FlightHelper::SetLastUpdateHash(std::string_view hash) {
  Preferences::SetText(SaveKeys::LAST_UPDATE_HASH, hash);
}

void FlightHelper::SetNumberForLogging(int number) {
  flightNumberForLogging_ = number;
  Preferences::SetInt(SaveKeys::CURRENT_FLIGHT_NUMBER_FOR_LOGGING, number);
}

int FlightHelper::FlightNumberForLogging() {
  if (GlobalContext::Environment().IsDebugBuild()) return -1;
  if (flightNumberForLogging_ == -1) {
    flightNumberForLogging_ = Preferences::GetInt(SaveKeys::CURRENT_FLIGHT_NUMBER_FOR_LOGGING, -1);
  }
  return flightNumberForLogging_;
}

// ---- for debugging

int FlightHelper::CertainFlightNumber() {
  if (certainFlightNumber_ == -1) certainFlightNumber_ = Preferences::GetInt(KeyOfCertainFlight(), -1);
  return certainFlightNumber_;
}

void FlightHelper::SetCertainFlightNumber(int number) {
  certainFlightNumber_ = number;
  Preferences::SetInt(KeyOfCertainFlight(), number);
}

void FlightHelper::DebugDownloadCertainFlight(DebugFlightCallback callback, int certainFlightNumber) {
  SetCertainFlightNumber(certainFlightNumber);
  debugFlightCallback_ = std::move(callback);
  DownloadFlight(certainFlightNumber);
}

void FlightHelper::DebugDownloadDefaultFlight(DebugFlightCallback callback) {
  debugFlightCallback_ = std::move(callback);
  DownloadFlight();
}

void FlightHelper::CallDebugger(bool isSuccess, const std::string& error) {
  if (GlobalContext::Environment().IsDebugBuild()) {
    UtilityApi::SafeCallback(debugFlightCallback_, isSuccess, error);
  }
}

}  // namespace framework
