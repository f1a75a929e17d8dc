/*
 * Puts the tag before each text and passes the line to the engine's log, leaving out what nobody
 * asked to hear.
 */
#include "framework/BvDebug.h"

#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "framework/GlobalContext.h"

namespace framework {
namespace {

// An empty tag still leaves its mark: the line then begins with "> ".
std::string Line(LogTag tag, std::string_view log) {
  std::string line(tag.Name());
  line += "> ";
  line += log;
  return line;
}

}  // namespace

// LogFormat and LogWarningFormat ask this too, before they spend time on formatting.
bool BvDebug::IsHeard() {
  return GlobalContext::Environment().IsDebugBuild() || engine::Log::IsVerbose();
}

void BvDebug::Log(LogTag tag, Text log) {
  if (IsHeard()) engine::Log::Info(Line(tag, log.value_or("null")));
}

void BvDebug::LogWarning(LogTag tag, Text log) {
  if (IsHeard()) engine::Log::Warning(Line(tag, log.value_or("null")));
}

void BvDebug::LogError(LogTag tag, Text log) {
  engine::Log::Error(Line(tag, log.value_or("null")));
}

void BvDebug::Debug(LogTag tag, Text log) {
  // Needs the build setting as well. A missing text is left empty here instead of reading "null".
  if (!IsHeard() || !GlobalContext::Environment().debugLog) return;
  engine::Log::Info(engine::Format("{0}, #### frame = {1}, time = {2}s", Line(tag, log.value_or("")),
                                   engine::Time::Frame(), static_cast<float>(engine::Time::RealNow())));
}

}  // namespace framework
