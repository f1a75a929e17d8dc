#pragma once

#include <string_view>

namespace game {

// How the log of sessions calls a start and an end of the program. Nothing in the game uses it yet.
struct TcrKeys {
  static constexpr std::string_view TCR_CATEGORY_HEART_BEAT = "Heartbeat";
  static constexpr std::string_view TCR_EVENT_NAME_APP_LAUNCH = "App_Launch";
  static constexpr std::string_view TCR_EVENT_NAME_APP_Exit = "App_Exit";
  static constexpr std::string_view TCR_ATTRIBUTE_TYPE = "type";
  static constexpr std::string_view TCR_ATTRIBUTE_SUB_TYPE = "sub_type";

  // Where the save keeps when they were logged last.
  static constexpr std::string_view TCR_HEARTBEAT_LAUNCH_LOGGING_TIME = "heartbeat_launch_logging_time";
  static constexpr std::string_view TCR_HEARTBEAT_EXIT_LOGGING_TIME = "heartbeat_exit_logging_time";
};

}  // namespace game
