#include <fstream>
#include <unordered_set>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "platform/backend/Endpoints.h"

// "events.jsonl", all that games say of their players: a JSON object a line, in the order in which it came.
// "birthdates": {DEVICE: SECONDS}, when each device was first heard of.

namespace platform {
namespace {

using engine::HttpAnswer;
using engine::HttpQuery;
using engine::Value;

class EventFile {
 public:
  explicit EventFile(std::string path) : path_(std::move(path)) {}

  void Add(const Value::List& lines) {
    if (!engine::Files::Exists(path_)) engine::Files::Write(path_, "");
    std::ofstream file(path_, std::ios::app);
    for (const Value& line : lines) file << engine::WriteJson(line) << '\n';
  }

  // Who gets no reply sends the same once more.
  bool IsNew(const std::string& uuid) {
    if (!std::exchange(wasRead_, true)) ReadIds();
    return ids_.insert(uuid).second;
  }

 private:
  void ReadIds() {
    constexpr std::string_view kName = "\"uuid\":\"";
    std::ifstream file(path_);
    for (std::string line; std::getline(file, line);) {
      const size_t start = line.find(kName);
      if (start == std::string::npos) continue;
      const size_t begin = start + kName.size();
      ids_.insert(line.substr(begin, line.find('"', begin) - begin));
    }
  }

  std::string path_;
  std::unordered_set<std::string> ids_;
  bool wasRead_ = false;
};

// Raises a Refusal when the key belongs to no app.
void CheckKey(const Backend& backend, const HttpQuery& query) {
  const std::string* key = query.headers.Find("x-zephra-cloud-api-key");
  for (const Backend::App& app : backend.GetSetup().apps) {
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
  return log["uuid"].As<std::string>() && log["at_millis"].As<int64_t>() &&
         (type == "s" || type == "c" || (type == "e" && log["name"].As<std::string>()));
}

// One bad log doesn't keep the others out.
void KeepLogs(EventFile& events, const Value::List& logs) {
  Value::List news;
  for (const Value& log : logs) {
    if (!IsLog(log)) {
      engine::Log::Warning("The backend was sent something that is no log: " + engine::WriteJson(log));
    } else if (events.IsNew(log["uuid"].Format())) {
      news.push_back(log);
    }
  }
  events.Add(news);
}

Value GetBirthdate(Backend& backend, const Value& question) {
  const auto* device = question["device_uuid"].As<std::string>();
  const auto* claimed = question["birth_date"].As<int64_t>();
  if (!device || device->empty() || !claimed)
    throw Refusal("missing", "device_uuid or birth_date is missing", 400);
  Value dates = backend.Read("birthdates");
  Value& known = dates[*device];
  if (known.IsNone() || known.To<int64_t>() > *claimed) {
    known = *claimed;
    backend.Write("birthdates", dates);
  }
  return Value::Map{{"birth_date", known}};
}

}  // namespace

void AddAnalytics(Backend& backend) {
  const auto events = std::make_shared<EventFile>(backend.PathOf("events.jsonl"));
  const auto add = [&backend](const char* path, const char* method,
                              std::function<Value(const HttpQuery&)> reply) {
    backend.AddRaw(
        path, [&backend, method, reply = std::move(reply)](const HttpQuery& query, const HttpAnswer& answer) {
          if (query.method != method) return answer.Send({.status = 405});
          CheckKey(backend, query);
          answer.Send({.body = engine::WriteJson(reply(query))});
        });
  };
  add("/analytics/verifyApiKey", "GET", [](const HttpQuery&) { return Value::Map(); });
  add("/analytics/sendRawData", "POST", [events](const HttpQuery& query) {
    KeepLogs(*events, {ReadBody(query)});
    return Value::Map();
  });
  add("/analytics/sendRawDataBatch", "POST", [events](const HttpQuery& query) {
    const Value body = ReadBody(query);
    if (!body["data"].As<Value::List>()) throw Refusal("missing", "\"data\" is no list", 400);
    KeepLogs(*events, body["data"].Items());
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
      events->Add({std::move(line)});
      return Backend::Ok(Value::Map());
    });
  };
  addForm("/log/logToSql", "log", {"uid", "version", "flight", "log"});
  addForm("/log/submitErrorLog", "error", {"errorDescription", "additionalInfo", "version"});
  addForm("/log/submitCrashLog", "crash", {"crashLog", "version"});
}

}  // namespace platform
