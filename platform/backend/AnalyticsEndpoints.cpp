/*
 * Collects the logs that games send about their players and remembers when each device was first
 * heard of. Raw requests pass a check of method and API key, then their logs are sifted by
 * KeepLogs and stored by an EventFile, which leaves out those it already has. The older signed
 * forms go into the same file without that comparison. All handlers share one EventFile, because
 * its sets of ids must match what is on disk. ForgetAnalytics works on the files directly and
 * removes what belongs to one device.
 */
#include <algorithm>
#include <filesystem>
#include <unordered_set>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "platform/backend/Endpoints.h"

// "events.jsonl" and, older, "events.jsonl.before", what games say of their players: a JSON object a line, in
// the order in which it came.
// "birthdates": {DEVICE: SECONDS}, when each device was first heard of.

namespace platform {
namespace {

constexpr std::string_view kEvents = "events.jsonl";
constexpr std::string_view kEventsBefore = "events.jsonl.before";

using engine::HttpAnswer;
using engine::HttpQuery;
using engine::Value;

// The newest logs, in two pieces: when one is full, it takes the place of the one before it.
class EventFile {
 public:
  explicit EventFile(const Backend& backend)
      : path_(backend.PathOf(kEvents)), before_(backend.PathOf(kEventsBefore)) {}

  // All of them or, when there is no room, none. Who gets no reply sends the same once more, so those that
  // are here already count as kept.
  void AddNew(const Value::List& logs) {
    // Both files are read whole, so this waits for the first logs and happens once. If Add has
    // moved the file before that, nothing is missed, as the ids are then read from where the lines
    // lie now.
    if (!std::exchange(wasRead_, true)) {
      ids_ = ReadIds(path_);
      idsBefore_ = ReadIds(before_);
    }
    std::string lines;
    Ids ids;
    for (const Value& log : logs) {
      const size_t id = HashOf(log["uuid"].Format());
      // The last test catches repeats within the batch. Of A, B, A with B already kept, one line
      // for A is written.
      const bool isNew = !ids_.contains(id) && !idsBefore_.contains(id) && ids.insert(id).second;
      if (isNew) lines += engine::WriteJson(log) + '\n';
    }
    if (lines.empty()) return;
    engine::Files::Append(path_, lines);
    // Comes after the append: if that throws, the ids stay unknown and the sender's next try is
    // written.
    ids_.merge(ids);
    BeginAnewWhenFull();
  }
  void Add(const Value& line) {
    engine::Files::Append(path_, engine::WriteJson(line) + '\n');
    BeginAnewWhenFull();
  }

 private:
  using Ids = std::unordered_set<size_t>;  // their hashes
  // Saves keeping the texts. The hashes need to agree only within one run, since they are made
  // anew from the files in the next.
  static size_t HashOf(std::string_view id) { return std::hash<std::string_view>()(id); }

  void BeginAnewWhenFull() {
    constexpr size_t kFull = 12 << 20;
    std::error_code failure;  // then the piece grows a little more
    // On failure file_size returns the greatest number there is, which would pass for full, so the
    // error is tested as well. The limit is 12582912 bytes and is checked after writing, so a
    // piece can exceed it by the last batch.
    if (std::filesystem::file_size(path_, failure) <= kFull || failure) return;
    std::filesystem::rename(path_, before_, failure);
    // The ids move along with their file. Those of the replaced piece are forgotten, and a log
    // from it would be stored again if it were sent again.
    if (!failure) idsBefore_ = std::exchange(ids_, {});
  }

  static Ids ReadIds(const std::string& path) {
    // Searching the text saves parsing each line, but works only while the lines have no space
    // around the colon. Lines from the signed forms have no such member and are skipped.
    constexpr std::string_view kName = "\"uuid\":\"";
    Ids ids;
    if (!engine::Files::IsFile(path)) return ids;
    const std::string text = engine::Files::ReadBytes(path);
    for (const std::string_view line : engine::Split(text, '\n', engine::EmptyParts::Drop)) {
      const size_t start = line.find(kName);
      if (start == std::string_view::npos) continue;
      const size_t begin = start + kName.size();
      // In {"uuid":"ab12"} the name starts at 1, the id at 9 and its closing quote is at 13, which
      // leaves four characters.
      ids.insert(HashOf(line.substr(begin, line.find('"', begin) - begin)));
    }
    return ids;
  }

  std::string path_;
  std::string before_;
  Ids ids_;
  Ids idsBefore_;
  bool wasRead_ = false;
};

// Raises a Refusal when the key belongs to no app.
void CheckKey(const Backend& backend, const HttpQuery& query) {
  const std::string* key = query.headers.Find("x-zephra-cloud-api-key");
  for (const Backend::App& app : backend.GetSetup().apps) {
    // An empty key is turned down first, as it would otherwise match an app whose analyticsKey is
    // empty.
    if (key && !key->empty() && app.analyticsKey == *key) return;
  }
  throw Refusal("badKey", "the API key belongs to no app", 403);
}

Value::Map ReadBody(const HttpQuery& query) {
  auto body = engine::ReadJson(query.body);
  if (!body) throw Refusal("badJson", body.Reason(), 400);
  auto* members = body->As<Value::Map>();
  if (!members) throw Refusal("badJson", "the body is no object", 400);
  return std::move(*members);
}

bool IsLog(const Value& log) {
  const std::string type = log["type"].Format();
  // The uuid must be a string because AddNew tells logs apart by it. Only type "e" needs a name
  // besides.
  return log["uuid"].As<std::string>() && log["at_millis"].As<int64_t>() &&
         (type == "s" || type == "c" || (type == "e" && log["name"].As<std::string>()));
}

// One bad log doesn't keep the others out.
void KeepLogs(EventFile& events, Value::List logs) {
  std::erase_if(logs, [](const Value& log) {
    if (IsLog(log)) return false;
    engine::Log::Warning("The backend was sent something that is no log: " + engine::WriteJson(log));
    return true;
  });
  events.AddNew(logs);
}

Value GetBirthdate(Backend& backend, const Value& question) {
  const auto* device = question["device_uuid"].As<std::string>();
  const auto* claimed = question["birth_date"].As<int64_t>();
  if (!device || device->empty() || !claimed)
    throw Refusal("missing", "device_uuid or birth_date is missing", 400);
  Value dates = backend.Read("birthdates");
  Value& known = dates[*device];
  // The earliest claim wins. With 500 known, a claim of 300 is stored and returned, while 900
  // changes nothing and gets 500 back.
  if (known.IsNone() || known.To<int64_t>() > *claimed) {
    known = *claimed;
    backend.Write("birthdates", dates);
  }
  return Value::Map{{"birth_date", known}};
}

}  // namespace

void ForgetAnalytics(Backend& backend, const std::string& device) {
  Value dates = backend.Read("birthdates");
  if (auto* known = dates.As<Value::Map>(); known && known->Remove(device)) {
    backend.Write("birthdates", dates);
  }
  const std::string id = engine::WriteJson(Value(device));
  // Each sign includes what ends the id, a quote or a comma, so forgetting "ab1" leaves "ab12"
  // alone. The id is written as JSON first, so that it is escaped as in the lines.
  const std::string signs[] = {"\"device_uuid\":" + id, "\"uid\":" + id, "Device ID=" + device + ","};
  for (const std::string_view file : {kEvents, kEventsBefore}) {
    const std::string path = backend.PathOf(file);
    if (!engine::Files::IsFile(path)) continue;
    const std::string text = engine::Files::ReadBytes(path);
    std::string others;
    for (const std::string_view line : engine::Split(text, '\n', engine::EmptyParts::Drop)) {
      const bool isHis = std::ranges::any_of(
          signs, [&](const std::string& sign) { return line.find(sign) != std::string_view::npos; });
      if (!isHis) others.append(line) += '\n';
    }
    // A file without a line of his isn't rewritten. An EventFile that has already read the ids
    // still knows those of the removed logs, so they aren't stored again if sent once more in this
    // run.
    if (others.size() < text.size()) engine::Files::Write(path, others);
  }
}

void AddAnalytics(Backend& backend) {
  backend.Describe("birthdates", R"({"*": 0})");
  const auto events = std::make_shared<EventFile>(backend);
  const auto add = [&backend](const char* path, const char* method,
                              std::function<Value(const HttpQuery&)> reply) {
    backend.AddRaw(
        path, [&backend, method, reply = std::move(reply)](const HttpQuery& query, const HttpAnswer& answer) {
          // The method is checked before the key, so a wrong method gets 405 whatever the key is.
          // The handlers hold the backend by reference, so it must outlive them.
          if (query.method != method) return answer.Send({.status = 405});
          CheckKey(backend, query);
          answer.Send({.body = engine::WriteJson(reply(query))});
        });
  };
  // Has nothing left to do, because a bad key has already been refused by CheckKey.
  add("/analytics/verifyApiKey", "GET", [](const HttpQuery&) { return Value::Map(); });
  add("/analytics/sendRawData", "POST", [events](const HttpQuery& query) {
    KeepLogs(*events, {ReadBody(query)});
    return Value::Map();
  });
  add("/analytics/sendRawDataBatch", "POST", [events](const HttpQuery& query) {
    Value body = ReadBody(query);
    auto* logs = body["data"].As<Value::List>();
    if (!logs) throw Refusal("missing", "\"data\" is no list", 400);
    KeepLogs(*events, std::move(*logs));
    return Value::Map();
  });
  add("/analytics/getBirthdate", "POST",
      [&backend](const HttpQuery& query) { return GetBirthdate(backend, ReadBody(query)); });

  // The older logs are signed forms. What belongs in each is its list.
  const auto addForm = [&backend, events](const char* path, const char* type,
                                          std::vector<const char*> names) {
    backend.Add(path, [events, type, names = std::move(names)](Backend&, const BackendForm& form) {
      constexpr size_t kMostBytes = 1 << 20;
      Value::Map line{{"type", type}, {"appName", form.app}};
      for (const char* name : names) line[name] = form.Get(name, kMostBytes);
      // These lines have no uuid, so a form that is sent twice is kept twice.
      events->Add(std::move(line));
      return Backend::Ok(Value::Map());
    });
  };
  // ForgetAnalytics finds these lines by the name "uid"; under another name they would stay.
  addForm("/log/logToSql", "log", {"uid", "version", "flight", "log"});
  addForm("/log/submitErrorLog", "error", {"errorDescription", "additionalInfo", "version"});
  addForm("/log/submitCrashLog", "crash", {"crashLog", "version"});
}

}  // namespace platform
