#pragma once

#include <string_view>

#include "engine/base/DateTime.h"

namespace framework {

// Dates as seconds or milliseconds since 1970, and as the texts of tables.
class TimeApi {
 public:
  static engine::DateTime UnixTimeStampToDateTime(int64_t value, bool localize = true,
                                                  bool isInMilliseconds = false);
  static int64_t GetCurrentUnixTimeStamp(bool isInMilliseconds = false);
  // Fractions are cut off toward 1970.
  static int64_t DateTimeToUnixTimeStamp(engine::DateTime value, bool isInMilliseconds = false);

  // "2024-6-8", "2024-06-08 12:00" or "2024-06-08 12:00:30", in UTC. The least date for any other shape;
  // raises an engine::ConversionError when a number is none, or the calendar has no such date.
  static engine::DateTime ParseDateTime(std::string_view dateTimeString);
};

}  // namespace framework
