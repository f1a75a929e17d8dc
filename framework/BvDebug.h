#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>

#include "engine/base/Text.h"

namespace framework {

namespace detail {
template <class... Args>
concept BeginsWithText =
    sizeof...(Args) > 0 &&
    std::convertible_to<const std::tuple_element_t<0, std::tuple<Args...>>&, std::string_view>;
}

// The log of the framework and the game. A line begins with the tag of whoever writes it: "Flight> ...".
// Information and warnings are written in debug builds and with `--verbose` only, errors always.
//
//   BvDebug::LogError("Flight", "Flight data is not available");
//   BvDebug::LogWarningFormat("Flight", "Table {0} doesn't exist", name);
class BvDebug {
 public:
  // Anything that is text, or none, which reads as "null".
  using Text = std::optional<std::string_view>;

  static void Log(Text log) { Log({}, log); }
  static void Log(std::string_view tag, Text log);
  static void LogWarning(Text log) { LogWarning({}, log); }
  static void LogWarning(std::string_view tag, Text log);
  static void LogError(Text log) { LogError({}, log); }
  static void LogError(std::string_view tag, Text log);
  // With the frame and the time, and only where the build settings ask for it.
  static void Debug(std::string_view tag, Text log);

  // A text behind the first one makes that the tag, and is the format itself.
  template <class... Args>
  requires(!detail::BeginsWithText<Args...>) static void LogFormat(std::string_view format,
                                                                   const Args&... args) {
    LogFormat({}, format, args...);
  }
  template <class... Args>
  static void LogFormat(std::string_view tag, std::string_view format, const Args&... args) {
    if (IsHeard()) Log(tag, engine::Format(format, args...));
  }
  template <class... Args>
  requires(!detail::BeginsWithText<Args...>) static void LogWarningFormat(std::string_view format,
                                                                          const Args&... args) {
    LogWarningFormat({}, format, args...);
  }
  template <class... Args>
  static void LogWarningFormat(std::string_view tag, std::string_view format, const Args&... args) {
    if (IsHeard()) LogWarning(tag, engine::Format(format, args...));
  }
  template <class... Args>
  requires(!detail::BeginsWithText<Args...>) static void LogErrorFormat(std::string_view format,
                                                                        const Args&... args) {
    LogErrorFormat({}, format, args...);
  }
  template <class... Args>
  static void LogErrorFormat(std::string_view tag, std::string_view format, const Args&... args) {
    LogError(tag, engine::Format(format, args...));
  }
  template <class... Args>
  static void DebugFormat(std::string_view tag, std::string_view format, const Args&... args) {
    Debug(tag, engine::Format(format, args...));
  }

 private:
  static bool IsHeard();
};

}  // namespace framework
