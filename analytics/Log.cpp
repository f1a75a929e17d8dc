#include "analytics/Log.h"

#include "core/MiniJson.h"
#include "engine/base/Json.h"

namespace analytics {
namespace {

// An event has 13 fields of its own, a session's start 15.
constexpr int kOwnFields = 16;

}  // namespace

Log::Log(std::shared_ptr<const Map> shared)
    : shared_(std::move(shared)), own_(InternalPools::GetMap(kOwnFields)) {}

Log::Log(const Map& fields) : own_(InternalPools::GetMap(static_cast<int>(fields.size()))) {
  for (const auto& [key, value] : fields) Set(key, value);
}

const engine::Value& Log::operator[](std::string_view key) const {
  static const engine::Value none;
  if (const engine::Value* own = own_.FindRef(key)) return *own;
  const engine::Value* shared = shared_ ? shared_->Find(key) : nullptr;
  return shared ? *shared : none;
}

bool Log::Contains(std::string_view key) const {
  return own_.ContainsKey(key) || (shared_ && shared_->Contains(key));
}

Log::Map Log::Join() const {
  Map all = shared_ ? *shared_ : Map();
  for (const auto& [key, value] : own_) all[key] = value;
  return all;
}

std::string Log::ToJson() const {
  std::string text;
  engine::JsonWriter json(text);
  const auto write = [&](const std::string& key, const engine::Value& value) {
    json.Name(key);
    if (const auto* plain = value.As<std::string>()) return json.Write(*plain);
    json.WriteRaw(core::MiniJson::Serialize(engine::TypeOf<engine::Value>(), &value, false));
  };
  json.BeginMap();
  if (shared_) {
    for (const auto& [key, value] : *shared_) {
      if (!own_.ContainsKey(key)) write(key, value);
    }
  }
  for (const auto& [key, value] : own_) write(key, value);
  json.EndMap();
  return text;
}

}  // namespace analytics
