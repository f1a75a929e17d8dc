#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Pattern.h"
#include "engine/base/Type.h"

namespace core {

// A bit for each engine::LogLevel.
enum class LogTypeFlags : int32_t { None = 0, Error = 1, Assert = 2, Warning = 4, Log = 8, Exception = 16 };
constexpr engine::EnumReach ReachOf(LogTypeFlags) {
  return {.isFlags = true};
}

// Some lines of the log: those of certain levels, and when there is an expression, of them only those whose
// message it is found in. Inverted, all others.
class TonsoleFilter {
 public:
  LogTypeFlags Types = LogTypeFlags::None;
  std::string MessageRegex;
  bool Invert = false;

  TonsoleFilter() = default;
  explicit TonsoleFilter(LogTypeFlags types, std::string messageRegex = {})
      : Types(types), MessageRegex(std::move(messageRegex)) {}
  static auto Fields() {
    return engine::Fields<&TonsoleFilter::Types, &TonsoleFilter::MessageRegex, &TonsoleFilter::Invert>();
  }

  // An expression that is wrong, or takes too long, is found nowhere.
  bool IsMatch(engine::LogLevel level, std::string_view message) const {
    return IsMatch(static_cast<LogTypeFlags>(1 << static_cast<int>(level)), message);
  }
  // For a message of all these levels.
  bool IsMatch(LogTypeFlags levels, std::string_view message) const;
  TonsoleFilter Inverted() const;

 private:
  bool IsFoundIn(std::string_view message) const;

  mutable std::string compiledRegex_;
  mutable std::optional<engine::Pattern> pattern_;
};

}  // namespace core
