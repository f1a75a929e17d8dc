#pragma once

#include <memory>

#include "analytics/InternalPools.h"

namespace analytics {

// A record of something that happened, as the backend is to get it: fields of its own, and the facts about
// the device that it shares with all other logs of its time.
class Log {
 public:
  using Map = engine::Value::Map;

  explicit Log(std::shared_ptr<const Map> shared);
  // One that was read back, with everything in it.
  explicit Log(const Map& fields);
  ~Log() { InternalPools::Return(std::move(own_)); }
  Log(Log&&) = default;
  Log& operator=(Log&&) = default;

  bool WasReadBack() const { return !shared_; }
  // None when it has no such field.
  const engine::Value& operator[](std::string_view key) const;
  bool Contains(std::string_view key) const;
  void Set(std::string_view key, engine::Value value) { own_.OverMap(key, std::move(value)); }

  // All fields in one.
  Map Join() const;
  // The same as JSON, made without copying them.
  std::string ToJson() const;

 private:
  std::shared_ptr<const Map> shared_;
  LogMap own_;  // these hide shared ones of the same name
};

}  // namespace analytics
