#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "core/TonsoleFilter.h"
#include "engine/base/TypeName.h"

namespace core {

// The library's part of the log. A line begins with "[Tonsole]" and says what it is about: an object with
// its place in the scene, settings in force, or the type that speaks.
//
//   Tonsole::Warn("too few points", this);
//   Tonsole::Warn<Filesystem>("disk is full");
class Tonsole {
 public:
  // How a line of a certain kind begins, and how grave it is.
  struct LogFormatDef {
    engine::LogLevel LogType;
    std::string BaseMessage;

    static auto Fields() { return engine::Fields<&LogFormatDef::LogType, &LogFormatDef::BaseMessage>(); }
  };

  // What content/settings/Tonsole.settings may say.
  struct Settings {
    std::string Prefix = "[Tonsole]";
    bool IncludeContextInMessages = true;
    bool AssertionsRaiseExceptions = true;
    LogFormatDef ReachedFormat{engine::LogLevel::Warning, "Reached!"};
    LogFormatDef AssertionFailedFormat{engine::LogLevel::Assert, "Assertion failed!"};
    // How many lines the ...Once operations remember before they start anew; with 0 they write every time.
    int LogOnceMemorySize = 256;
    std::vector<TonsoleFilter> IgnoreFilters;

    static auto Fields() {
      return engine::Fields<&Settings::Prefix, &Settings::IncludeContextInMessages,
                            &Settings::AssertionsRaiseExceptions, &Settings::ReachedFormat,
                            &Settings::AssertionFailedFormat, &Settings::LogOnceMemorySize,
                            &Settings::IgnoreFilters>();
    }
  };
  static Settings& CurrentSettings();

  using Context = const engine::Object*;

  static void Log(std::string_view message, Context context = nullptr);
  static void Warn(std::string_view message, Context context = nullptr);
  static void Error(std::string_view message, Context context = nullptr);
  // What only the library itself wants to know.
  static void Verbose(std::string_view message, Context context = nullptr);
  template <class T>
  static void Log(std::string_view message) {
    Log(Labelled<T>(message));
  }
  template <class T>
  static void Warn(std::string_view message) {
    Warn(Labelled<T>(message));
  }
  template <class T>
  static void Error(std::string_view message) {
    Error(Labelled<T>(message));
  }

  // To see that the program comes by.
  static void Reached(std::string_view message = {}, Context context = nullptr);
  template <class T>
  static void Reached(std::string_view message = "<b>Reached!</b>") {
    Reached(Labelled<T>(message));
  }

  // Only the first time for that message and context.
  static void LogOnce(std::string_view message, Context context = nullptr);
  static void WarnOnce(std::string_view message, Context context = nullptr);
  static void ErrorOnce(std::string_view message, Context context = nullptr);
  static void ReachedOnce(Context context = nullptr);

  // A failure that was caught and survived.
  static void NFE(const std::exception& failure, Context context = nullptr);
  static void NFE(const std::exception_ptr& failure, Context context = nullptr);

  // Raises an AssertionException, or writes a line when the settings say so.
  static void FailAssertion(std::string_view message, Context context = nullptr);
  // Always writes a line.
  static void FailAssertionNoThrow(std::string_view message, Context context = nullptr);
  // Ends the program.
  [[noreturn]] static void Panic(std::string_view message, Context context = nullptr);

 private:
  template <class T>
  static std::string Labelled(std::string_view message) {
    return ("[" + engine::TypeName<T>() + "] ").append(message);
  }
};

struct AssertionException : std::logic_error {
  using std::logic_error::logic_error;
};

}  // namespace core
