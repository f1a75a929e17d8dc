/*
 * Sends each log line to one of two places: the innermost living LogCapture or, without one, the
 * standard error stream. The current capture and the verbose switch are shared by the whole
 * program. The methods for single levels only build a LogLine; Write makes the choice.
 */
#include "engine/base/Log.h"

#include <cstdio>

#include "engine/base/TypeName.h"

namespace engine {
namespace {

bool isVerbose = false;
LogCapture* capture = nullptr;

const char* Prefix(LogLevel level) {
  switch (level) {
    case LogLevel::Error: return "error: ";
    case LogLevel::Assert: return "assertion: ";
    case LogLevel::Warning: return "warning: ";
    case LogLevel::Exception: return "exception: ";
    case LogLevel::Info: break;
  }
  return "";
}

}  // namespace

void Log::Write(LogLine line) {
  // A capture takes every level, verbose or not, and nothing reaches the error stream meanwhile.
  if (capture) {
    capture->lines_.push_back(line);
  } else if (isVerbose || line.level != LogLevel::Info) {
    std::fprintf(stderr, "%s%s\n", Prefix(line.level), line.text.c_str());
  }
}

void Log::Info(std::string_view text, const Object* context) {
  // The line holds the object's id instead of its address, so a captured line may outlive the
  // object.
  Write({LogLevel::Info, std::string(text), context ? context->GetId() : Object::Id{}});
}

void Log::Warning(std::string_view text, const Object* context) {
  Write({LogLevel::Warning, std::string(text), context ? context->GetId() : Object::Id{}});
}

void Log::Error(std::string_view text, const Object* context) {
  Write({LogLevel::Error, std::string(text), context ? context->GetId() : Object::Id{}});
}

void Log::Exception(const std::exception& failure, const Object* context) {
  Write({LogLevel::Exception, TypeNameOf(failure) + ": " + failure.what(),
         context ? context->GetId() : Object::Id{}});
}

void detail::LogFailure(const std::exception& failure) {
  Log::Exception(failure);
}

void Log::SetVerbose(bool verbose) {
  isVerbose = verbose;
}

bool Log::IsVerbose() {
  return isVerbose;
}

// Captures nest like a stack: each remembers the one it displaces and puts it back at its end, so
// they must be destroyed in reverse order.
LogCapture::LogCapture() : outer_(capture) {
  capture = this;
}

LogCapture::~LogCapture() {
  capture = outer_;
}

std::string LogCapture::Text() const {
  std::string text;
  for (const LogLine& line : lines_) text += line.text + "\n";
  return text;
}

std::string LogCapture::Text(LogLevel level) const {
  std::string text;
  for (const LogLine& line : lines_) {
    if (line.level == level) text += line.text + "\n";
  }
  return text;
}

std::string LogCapture::Faults() const {
  return Text(LogLevel::Error) + Text(LogLevel::Exception);
}

}  // namespace engine
