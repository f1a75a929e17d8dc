#pragma once

#include <string>

#include "engine/base/DateTime.h"

namespace game {

// Dates as the configuration has them, in UTC: "2024-06-08", "2024-06-08 12:00", also with seconds or without
// minutes. Gives the default for a text that is not made so; raises an engine::ConversionError when its
// numbers are no date.
engine::DateTime ParseStringToDateTime(const std::string& dateTimeString, engine::DateTime defaultValue);

}  // namespace game
