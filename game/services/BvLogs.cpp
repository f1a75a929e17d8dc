#include "game/services/BvLogs.h"

#include "analytics/BvLogsHelper.h"
#include "engine/base/Clock.h"
#include "framework/BvDebug.h"
#include "framework/SaveDataHelper.h"
#include "framework/StringApi.h"
#include "game/services/Localytics.h"

namespace game {
namespace {

void Beat(std::string_view name, const EventTexts& parameters, std::string_view key) {
  BvLogs::Log(name, "Heartbeat", parameters);
  framework::SaveDataHelper::Instance().SetDateTime(key, engine::Clock::UtcNow());
}

}  // namespace

void BvLogs::BvAppLaunchLog(const std::string& type) {
  Beat("App_Launch", {{"type", type}}, "heartbeat_launch_logging_time");
}

void BvLogs::BvAppExitLog() {
  Beat("App_Exit", {}, "heartbeat_exit_logging_time");
}

void BvLogs::Log(std::string_view eventName, std::string_view eventCategory, const EventTexts& parameters) {
  framework::BvDebug::LogFormat("TCR Log eventName={0},eventCategory={1},parameters={2}", eventName,
                                eventCategory,
                                framework::StringApi::SerializeDictionary(parameters, ",", "{", "}"));
  analytics::BvLogsHelper::Instance().LogEventAsync(eventName, eventCategory, parameters);
}

}  // namespace game
