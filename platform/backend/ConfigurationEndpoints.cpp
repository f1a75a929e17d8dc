/*
 * Hands games their tables and tells them of newer builds. The tables come from a file in the
 * backend's folder or else from the setup, and ReadConfiguration lays the edited ones from
 * "tables" over them. A hash travels with the result, and a game that sends back the current one
 * is told to skip the download. Cross promotion takes the same way, but without the edited tables.
 */
#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "platform/backend/Endpoints.h"

// "tables": {TABLE: [ROW, ...]}, those that take the place of the game's own.
// "updates": {APP: {"latestBuild", "isOptional", "showUpdate", ...}}, the newest build of each app.

namespace platform {
namespace {

using engine::Value;

std::string ReadTables(const Backend& backend, const char* file,
                       const std::function<std::string()>& builtIn) {
  // The file goes before the built-in tables, and its text is handed on as it stands.
  if (!backend.ReadFile(file).IsNone()) return engine::Files::ReadText(backend.PathOf(file));
  if (!builtIn) throw Refusal("noTables", "there is no configuration");
  return builtIn();
}

std::string GetTables(Backend& backend, const BackendForm& form) {
  const Backend::Setup& setup = backend.GetSetup();
  const bool isPromotion = form.Get("appName") == "platform.crossPromo";
  std::string tables = isPromotion ? ReadTables(backend, "crossPromoFlight.txt", setup.crossPromotion)
                                   : ReadConfiguration(backend);

  const std::string* known = form.fields.Find("lastUpdateHash");
  const auto content = engine::ReadJson(tables);
  // Tables that can't be read as JSON have no hash to compare and are sent whole.
  const bool isKnown =
      known && !known->empty() && content && (*content)["result"]["lastUpdateHash"] == Value(*known);
  return isKnown ? R"({"status":"skip"})" : tables;
}

std::string GetUpdates(Backend& backend, const BackendForm&) {
  const Value updates = backend.Read("updates");
  std::string lines;
  for (const Backend::App& app : backend.GetSetup().apps) {
    // What an app gets when "updates" says nothing else of it. Facts from there replace these by
    // name and may add new ones.
    Value::Map facts{{"latestBuild", "0.0"},
                     {"isOptional", "1"},
                     {"showUpdate", "0"},
                     {"lowestSupportedSystemVersion", "0"},
                     {"optionalReminderInterval", "0"}};
    for (const auto& [name, fact] : updates[app.name].Members()) facts[name] = fact;
    // One line for each app, such as "dataType=applications;;;dataValue=key=app;showUpdate=0" with
    // the other facts after it.
    lines += "dataType=applications;;;dataValue=key=" + app.name;
    for (const auto& [name, fact] : facts) lines += ";" + name + "=" + fact.Format();
    lines += "\n";
  }
  return lines;
}

}  // namespace

std::string ReadConfiguration(const Backend& backend) {
  std::string tables = ReadTables(backend, "flight.txt", backend.GetSetup().configuration);
  const Value changed = backend.Read("tables");
  // With nothing edited the text goes out untouched, with the hash it came with.
  if (changed.IsNone()) return tables;
  auto content = engine::ReadJson(tables);
  if (!content) return tables;
  Value& result = (*content)["result"];
  Value::List rows = result["summaryData"].Items();
  // An edited table replaces the old one as a whole: its old rows go first, then the new ones are
  // added at the end.
  std::erase_if(rows, [&](const Value& row) { return !changed[row["dataType"].Format()].IsNone(); });
  for (const auto& [name, table] : changed.Members()) {
    for (const Value& row : table.Items()) rows.push_back(Value::Map{{"dataType", name}, {"dataValue", row}});
  }
  // The hash must follow the rows, or games that hold the older tables would be told to skip the
  // edited ones. It is taken before the rows are moved away.
  result["lastUpdateHash"] = engine::Md5(engine::WriteJson(rows));
  result["summaryData"] = std::move(rows);
  return engine::WriteJson(*content);
}

void AddConfiguration(Backend& backend) {
  for (const char* own : {"flight", "crossPromoFlight"}) {
    backend.Describe(own, R"({"result": {"summaryData": [{}]}})");
  }
  backend.Describe("tables", R"({"*": [""]})");
  backend.Describe("updates", R"({"*": {}})");
  backend.Add("/flight2/getData", &GetTables);
  backend.Add("/flight/getData", &GetUpdates);
}

}  // namespace platform
