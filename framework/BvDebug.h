#pragma once

#include <concepts>
#include <optional>
#include <string_view>
#include <type_traits>

#include "engine/base/Text.h"

namespace framework {

// Who writes a line: a constant text, or one that `Of` takes while the game runs.
class LogTag {
 public:
  constexpr LogTag() = default;
  template <std::convertible_to<std::string_view> Name>
  consteval LogTag(const Name& name) : name_(name) {
    if (name_.find_first_of("{}") != std::string_view::npos) throw "a pattern stands where the tag belongs";
  }
  static LogTag Of(std::string_view name) {
    LogTag tag;
    tag.name_ = name;
    return tag;
  }

  std::string_view Name() const { return name_; }

 private:
  std::string_view name_;
};

namespace detail {

// The values that `engine::Format` fills into a pattern, a bit each.
consteval unsigned ValuesIn(std::string_view pattern) {
  unsigned values = 0;
  for (size_t at = 0; (at = pattern.find_first_of("{}", at)) != std::string_view::npos;) {
    if (pattern.substr(at + 1, 1) == pattern.substr(at, 1)) {
      at += 2;
      continue;
    }
    const size_t end = pattern.find('}', at + 1);
    if (pattern[at] == '}' || end == std::string_view::npos) throw "a bracket without its other half";
    const std::string_view number = pattern.substr(at + 1, pattern.find_first_of(",:}", at) - at - 1);
    if (number.size() != 1 || number[0] < '0' || number[0] > '9') throw "no number between the brackets";
    values |= 1U << (number[0] - '0');
    at = end + 1;
  }
  return values;
}

template <class... Args>
inline constexpr bool beginsWithPattern = false;
template <size_t size, class... Args>
inline constexpr bool beginsWithPattern<char[size], Args...> = true;

}  // namespace detail

// What is said of some values. It compiles only when it takes each of them, and no other.
template <class... Given>
struct LogPattern {
  std::string_view text;

  template <size_t size>
  consteval LogPattern(const char (&pattern)[size]) : text(pattern) {
    if (detail::ValuesIn(text) != (1U << sizeof...(Given)) - 1)
      throw "it takes more or less than the caller says";
  }
};

// The log of the framework and the game. A line begins with the tag of whoever writes it: "Flight> ...".
// Information and warnings are written in debug builds and with `--verbose` only, errors always.
//
//   BvDebug::LogError("Flight", "Flight data is not available");
//   BvDebug::LogWarningFormat("Flight", "Table {0} doesn't exist", name);
//   BvDebug::LogFormat("Old version: {0}", version);
class BvDebug {
  template <class... Args>
  using Pattern = LogPattern<std::type_identity_t<Args>...>;

 public:
  // Anything that is text, or none, which reads as "null".
  using Text = std::optional<std::string_view>;

  static void Log(Text log) { Log({}, log); }
  static void Log(LogTag tag, Text log);
  static void LogWarning(Text log) { LogWarning({}, log); }
  static void LogWarning(LogTag tag, Text log);
  static void LogError(Text log) { LogError({}, log); }
  static void LogError(LogTag tag, Text log);
  // With the frame and the time, and only where the build settings ask for it.
  static void Debug(LogTag tag, Text log);

  // Where two texts of the code follow each other, the first one is the tag.
  template <class... Args>
  requires(!detail::beginsWithPattern<Args...>) static void LogFormat(Pattern<Args...> pattern,
                                                                      const Args&... args) {
    LogFormat({}, pattern, args...);
  }
  template <class... Args>
  static void LogFormat(LogTag tag, Pattern<Args...> pattern, const Args&... args) {
    if (IsHeard()) Log(tag, engine::Format(pattern.text, args...));
  }
  template <class... Args>
  requires(!detail::beginsWithPattern<Args...>) static void LogWarningFormat(Pattern<Args...> pattern,
                                                                             const Args&... args) {
    LogWarningFormat({}, pattern, args...);
  }
  template <class... Args>
  static void LogWarningFormat(LogTag tag, Pattern<Args...> pattern, const Args&... args) {
    if (IsHeard()) LogWarning(tag, engine::Format(pattern.text, args...));
  }
  template <class... Args>
  requires(!detail::beginsWithPattern<Args...>) static void LogErrorFormat(Pattern<Args...> pattern,
                                                                           const Args&... args) {
    LogErrorFormat({}, pattern, args...);
  }
  template <class... Args>
  static void LogErrorFormat(LogTag tag, Pattern<Args...> pattern, const Args&... args) {
    LogError(tag, engine::Format(pattern.text, args...));
  }
  template <class... Args>
  static void DebugFormat(LogTag tag, Pattern<Args...> pattern, const Args&... args) {
    Debug(tag, engine::Format(pattern.text, args...));
  }

 private:
  static bool IsHeard();
};

}  // namespace framework
