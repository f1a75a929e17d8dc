#pragma once

#include <functional>
#include <optional>
#include <string>

#include "framework/Singleton.h"
#include "game/debug/FlightHtmlData.h"

namespace game {

// Edits a table of the remote configuration outside of the backend's own page: it fetches that page, gives
// the table as CSV and takes it back, and opens a page with the new table in the browser, from where it is
// sent. Nothing in the game uses it yet.
class FlightHtmlHelper : public framework::Singleton<FlightHtmlHelper> {
 public:
  static constexpr int REQUEST_TIME_OUT = 30;

  // Addresses that begin with https only. The callback comes once in any case.
  void StartDownload(const std::string& url, std::function<void(bool isSuccess)> finishCallback = {});

  bool IsDownloaded() const { return flightHtmlData.has_value(); }
  FlightHtmlData* HtmlData() { return flightHtmlData ? &*flightHtmlData : nullptr; }

  // ---- each of them logs an error while there is no table
  std::string GetCsvText() const { return flightHtmlData ? flightHtmlData->ToCsvText() : ""; }
  bool SaveCsv(const std::string& directory, const std::string& filename);
  bool ParseCsv(const std::string& directory, const std::string& filename);
  bool ParseCsvText(const std::string& csvText);
  bool OpenSubmittableHtml();
  std::string* FindValueData(const std::string& key, const std::string& columnName);

 private:
  void ParseHtml(const std::string& text, const std::string& service);
  bool HasTable(const char* asking) const;

  std::optional<FlightHtmlData> flightHtmlData;
};

}  // namespace game
