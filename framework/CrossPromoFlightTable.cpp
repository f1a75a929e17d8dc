/*
 * Keeps the table of promoted applications, taken from the last download on disk or else from the
 * built-in folder, and replaces it when a new download arrives. All sources end in SetTables,
 * which rebuilds the entries. The hash in the preferences describes the file in the cache and goes
 * out with the next request, so that the backend can answer that nothing has changed. Hash and
 * file must therefore stay in step: where the file can't be read or saved, the hash is emptied.
 */
#include "framework/CrossPromoFlightTable.h"

#include "engine/base/Preferences.h"
#include "framework/ApplicationInfo.h"
#include "framework/FileHelper.h"
#include "framework/FlightServerResponseParser.h"
#include "framework/FlightWriter.h"
#include "framework/GlobalContext.h"
#include "framework/HttpRequest.h"
#include "framework/Paths.h"
#include "framework/SaveKeys.h"

namespace framework {
namespace {

constexpr std::string_view kCrossPromoTag = "CrossPromo";

bool HasCache() {
  return FileHelper::IsFileExist(Paths::FlightCacheDirectory(), CrossPromoFlightTable::FILE_NAME);
}

}  // namespace

const FlightTableMap& CrossPromoFlightTable::FlightData() {
  // Only SetTables marks the data as loaded, so when no table was found the next call tries again.
  if (!isLoaded_) LoadFlightData();
  return flightData_;
}

// Reads the tables anew at each call, even when some are loaded already, and so replaces the
// entries.
void CrossPromoFlightTable::LoadFlightData() {
  if (LoadCachedFlight()) return;
  BvDebug::Log("use cross promo binary flight");
  FlightWriter builtIn(false);
  builtIn.AddFolder("crossPromo");
  if (builtIn.IsEmpty()) {
    BvDebug::LogError(kCrossPromoTag, "Cross Promo flight data is not available");
  } else {
    // Only the tables are used. The hash of the built-in data is not saved, because it does not
    // belong to a download.
    SetTables(FlightServerResponseParser::ParseFlightNoPrimaryKey(builtIn.Write()).tables);
  }
}

bool CrossPromoFlightTable::LoadCachedFlight() {
  try {
    const auto text = FileHelper::LoadFile(Paths::FlightCacheDirectory(), FILE_NAME, false);
    // Without a cached file there is no text, and the caller turns to the built-in table; that is
    // no error.
    if (text) ParseTextFlightData(*text);
    return text.has_value();
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat(kCrossPromoTag, "The last download can't be read and is dropped: {0}",
                            failure.what());
    // File and hash go together. If the hash stayed, the backend could answer "skip" for a table
    // that is no longer here.
    FileHelper::DeleteFile(Paths::FlightCacheDirectory(), FILE_NAME);
    SetLastUpdateHash("");
    return false;
  }
}

void CrossPromoFlightTable::ParseTextFlightData(const std::string& text) {
  // Parsing comes first: if it throws, the saved hash and the tables in use are still the old
  // ones.
  auto flight = FlightServerResponseParser::ParseFlightNoPrimaryKey(text);
  SetLastUpdateHash(flight.lastUpdateHash);
  SetTables(std::move(flight.tables));
}

void CrossPromoFlightTable::SetTables(FlightTableMap tables) {
  flightData_ = std::move(tables);
  isLoaded_ = true;
  const auto* games = flightData_.Find("games");
  // Without a "games" table the entries of the previous load stay.
  if (!games) return;
  // Entries are shared, so one that is still held elsewhere, for example by its running download,
  // outlives this.
  entries_.clear();
  for (const FlightRowData& row : **games) entries_.push_back(std::make_shared<CrossPromoData>(row));
}

void CrossPromoFlightTable::DownloadFlight() {
  const EnvironmentVariables& environment = GlobalContext::Environment();
  HttpRequest::Fields fields{{"appName", "platform.crossPromo"},
                             {"udid", ApplicationInfo::Udid()},
                             {"version", "2.0"},
                             {"flight", "live"}};
  // The backend must not take the built-in table for the last download.
  if (environment.enableFlightLastHash) fields["lastUpdateHash"] = HasCache() ? LastUpdateHash() : "";
  HttpRequest::Send(
      CorvexConsts::API_FLIGHT2_GET_DATA, std::move(fields),
      [self = engine::Ref(this)](bool isSuccess, const std::string& result, const std::string& error) {
        if (self) self->OnFetchCrossPromoFinished(isSuccess, result, error);
      });
}

void CrossPromoFlightTable::OnFetchCrossPromoFinished(bool isSuccess, const std::string& result,
                                                      const std::string& error) {
  // A failed request leaves the tables, the cached file and the hash as they were.
  if (!isSuccess) {
    EventCenter::PostEvent(OnCrossPromoDownloadedEvent{.isSuccess = false, .error = error});
    BvDebug::LogErrorFormat(kCrossPromoTag, "OnFetchCrossPromoFinished: Error! result = {0}, error = {1}",
                            result, error);
    return;
  }
  try {
    std::string remark;
    // The marker is looked for as exact text, without blanks. The tables in use and the cached
    // file then stay as they are.
    if (GlobalContext::Environment().enableFlightLastHash &&
        result.find("{\"status\":\"skip\"}") != std::string::npos) {
      remark = "Cross Promo flight skip download";
      BvDebug::Debug(kCrossPromoTag, remark);
    } else {
      // Parsed before it is saved, so a reply that can't be read throws before it could overwrite
      // a good file.
      ParseTextFlightData(result);
      // What was not kept has to be sent again, whatever the backend thinks.
      if (!FileHelper::SaveFile(Paths::FlightCacheDirectory(), FILE_NAME, result, false)) {
        SetLastUpdateHash("");
      }
      // Flushed only here, when it is settled whether the new hash stays or is emptied.
      engine::Preferences::Flush();
      BvDebug::Debug(kCrossPromoTag, "Cross Promo flight downloaded");
    }
    // After a success the error field carries the remark, which is empty unless the download was
    // skipped.
    EventCenter::PostEvent(OnCrossPromoDownloadedEvent{.isSuccess = true, .error = remark});
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat(kCrossPromoTag, "OnFetchCrossPromoFinished: result = {0}, error = {1}", result,
                            failure.what());
  }
}

std::string CrossPromoFlightTable::LastUpdateHash() const {
  return engine::Preferences::GetText(SaveKeys::CROSS_PROMO_LAST_UPDATE_HASH);
}

void CrossPromoFlightTable::SetLastUpdateHash(std::string_view hash) {
  engine::Preferences::SetText(SaveKeys::CROSS_PROMO_LAST_UPDATE_HASH, hash);
}

}  // namespace framework
