/*
 * Fetches a table's page, holds it for changes, exchanges it with CSV files and opens the result
 * in the browser. StartDownload() drops the former table and the reply's handler fills the new
 * one; until then HasTable() logs and turns callers away. The functions at the end offer the same
 * steps as debug commands, which throw when no page was loaded.
 */
#include "game/debug/FlightHtmlHelper.h"

#include "engine/base/Text.h"
#include "engine/base/Url.h"
#include "engine/net/Http.h"
#include "framework/BvDebug.h"
#include "framework/FileHelper.h"
#include "framework/FlightHelper.h"
#include "framework/HttpRequest.h"
#include "framework/Paths.h"
#include "game/debug/DebugCommand.h"
#include "platform/Browser.h"

namespace game {
namespace {

using framework::BvDebug;
using framework::FileHelper;
using framework::Paths;

constexpr std::string_view kSecure = "https://";
constexpr const char* kOriginal = "corvexOriginalTemp.html";
constexpr const char* kSubmittable = "corvexTemp.html";

// What comes over no network needs no protection there.
bool IsSafe(const std::string& url) {
  // The slash added to the backend keeps an address at port 8080 from matching a backend at port
  // 80.
  const std::string& backend = framework::HttpRequest::Backend();
  return url.starts_with(kSecure) ||
         (backend.starts_with("http://127.0.0.1") && url.starts_with(backend + "/"));
}

}  // namespace

void FlightHtmlHelper::StartDownload(const std::string& url, std::function<void(bool)> finishCallback) {
  // Dropped before the address is checked, so a refused or failed download leaves no table, not
  // the former one.
  flightHtmlData.reset();
  // Holds a copy of the callback, as the reply may come after this method has returned; an empty
  // one is allowed.
  const auto finish = [finishCallback](bool isSuccess) {
    if (finishCallback) finishCallback(isSuccess);
  };
  if (!IsSafe(url)) {
    BvDebug::LogError("FlightHtmlHelper: the address has to begin with https");
    // Here the callback runs before StartDownload() returns; in the other cases it runs from the
    // reply's handler.
    return finish(false);
  }
  const std::string service = url.substr(0, url.find('/', kSecure.size()));
  engine::Http::Send({.address = url, .timeoutSeconds = REQUEST_TIME_OUT},
                     [finish, service](const engine::Http::Reply& reply) {
                       if (reply.IsSuccess()) {
                         // The table is there before finish() is called, so the callback may use
                         // it.
                         Instance().ParseHtml(reply.body, service);
                       } else {
                         BvDebug::LogErrorFormat("FlightHtmlHelper: error={0}:{1},result={2}", reply.status,
                                                 reply.error, reply.body);
                       }
                       finish(reply.IsSuccess());
                     });
}

// The page names its own address without the service, which a file on this disk has to have.
void FlightHtmlHelper::ParseHtml(const std::string& text, const std::string& service) {
  // The page is saved as it came, before its address is changed for reading.
  FileHelper::SaveFile(Paths::DocumentsDirectory(), kOriginal, text, /*encrypt=*/false);
  // FlightHtmlData takes the form's address only if it begins with http, so the replacement has to
  // come before the parsing. Without that address, ParseCsv() would refuse every text.
  flightHtmlData.emplace().ParseHtml(
      engine::Replace(text, "viewData.php", service + "/brimvelFlights/viewData.php"));
}

bool FlightHtmlHelper::HasTable(const char* asking) const {
  if (!flightHtmlData) {
    BvDebug::LogErrorFormat("FlightHtmlHelper.{0}: No HTML information, Please invoke the Init method.",
                            asking);
  }
  return IsDownloaded();
}

bool FlightHtmlHelper::SaveCsv(const std::string& directory, const std::string& filename) {
  return HasTable("SaveCsv") && FileHelper::SaveFile(directory, filename, GetCsvText(), /*encrypt=*/false);
}

bool FlightHtmlHelper::ParseCsv(const std::string& directory, const std::string& filename) {
  // Asked before the disk is touched. ParseCsvText() asks again, because it can also be called
  // directly.
  if (!HasTable("ParseCsv")) return false;
  const auto text = FileHelper::LoadFile(directory, filename, /*decrypt=*/false);
  return text && ParseCsvText(*text);
}

bool FlightHtmlHelper::ParseCsvText(const std::string& csvText) {
  if (!HasTable("ParseCsvText")) return false;
  const bool isRead = flightHtmlData->ParseCsv(csvText);
  if (!isRead)
    BvDebug::LogError("FlightHtmlData.ParseCsv: No HTML information, please invoke the Init method.");
  return isRead;
}

bool FlightHtmlHelper::OpenSubmittableHtml() {
  // Each step needs the one before: if the file can't be written, the browser isn't opened, and so
  // doesn't show an earlier one.
  return HasTable("OpenSubmittableHtml") &&
         FileHelper::SaveFile(Paths::DocumentsDirectory(), kSubmittable, flightHtmlData->ToHtmlText(),
                              /*encrypt=*/false) &&
         platform::Browser::Show(Paths::Combine(Paths::DocumentsDirectory(), kSubmittable));
}

std::string* FlightHtmlHelper::FindValueData(const std::string& key, const std::string& columnName) {
  // A null pointer can mean no table, no such column or no such row; only the first is logged
  // here.
  return HasTable("FindValueData") ? flightHtmlData->FindValueData(key, columnName) : nullptr;
}

// ---- as commands; the files are those of the documents folder

namespace {

FlightHtmlHelper& Table() {
  // Throws where the methods would only log, because Debugger::Do() shows an exception's text to
  // whoever gave the command.
  if (!FlightHtmlHelper::Instance().IsDownloaded()) throw std::runtime_error("no page was loaded");
  return FlightHtmlHelper::Instance();
}

// By its address, or the name of a table of the backend that comes with the game.
void Load(std::string address) {
  // Without "://" it is taken for a table's name, which the game has to know. Encoding keeps a
  // name with & or spaces in one parameter.
  if (address.find("://") == std::string::npos) {
    if (!framework::FlightHelper::GetTableData(address)) {
      throw std::runtime_error("there is no table \"" + address + "\"");
    }
    address = framework::HttpRequest::Backend() +
              "/brimvelFlights/viewData.php?type=" + engine::PercentEncode(address);
  }
  // StartDownload() checks this too, but would only log it.
  if (!IsSafe(address)) throw std::runtime_error("the address has to begin with https");
  // Returns before the page has arrived; until then the other commands throw.
  FlightHtmlHelper::Instance().StartDownload(address);
}
void Save(std::string file) {
  Table().SaveCsv(Paths::DocumentsDirectory(), file);
}
void Read(std::string file) {
  if (!Table().ParseCsv(Paths::DocumentsDirectory(), file)) throw std::runtime_error("it can't be read");
}
void Open() {
  Table().OpenSubmittableHtml();
}

// In the order of use: the page has to be loaded before the other three, which get their table
// through Table().
const DebugSection configuration{110,
                                 "A table of the configuration",
                                 {{"flight-page", "Fetch its page", &Load},
                                  {"flight-save", "Write it into a CSV file", &Save},
                                  {"flight-read", "Read it from a CSV file", &Read},
                                  {"flight-open", "Open the page to be sent", &Open}}};

}  // namespace

}  // namespace game
