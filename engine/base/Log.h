#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Object.h"

namespace engine {

enum class LogLevel { Error = 0, Assert = 1, Warning = 2, Info = 3, Exception = 4 };

struct LogLine {
  LogLevel level;
  std::string text;
  Object::Id context;  // what the line is about, if anything
  bool withTrace = true;
};

// The one log of the program. Lines go to the standard error stream from warnings up, and all of them with
// `Log::SetVerbose`.
class Log {
 public:
  static void Write(LogLine line);
  static void Info(std::string_view text, const Object* context = nullptr);
  static void Warning(std::string_view text, const Object* context = nullptr);
  static void Error(std::string_view text, const Object* context = nullptr);
  // For a failure that was caught and survived.
  static void Exception(const std::exception& failure, const Object* context = nullptr);

  static void SetVerbose(bool isVerbose);
  // For whoever writes only what is asked for.
  static bool IsVerbose();
};

// Keeps the log of a test to itself, and shows what was written.
class LogCapture {
 public:
  LogCapture();
  ~LogCapture();
  LogCapture(const LogCapture&) = delete;
  LogCapture& operator=(const LogCapture&) = delete;

  const std::vector<LogLine>& Lines() const { return lines_; }
  // The texts of one level, or of all of them, a line each.
  std::string Text() const;
  std::string Text(LogLevel level) const;
  // The errors, then the failures that were survived: nothing when all went well.
  std::string Faults() const;
  bool Contains(std::string_view text) const { return Text().find(text) != std::string::npos; }
  void Clear() { lines_.clear(); }

 private:
  friend class Log;

  std::vector<LogLine> lines_;
  LogCapture* outer_;
};

}  // namespace engine
