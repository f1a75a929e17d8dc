#pragma once

#include <string>
#include <string_view>

#include "engine/base/DateTime.h"

namespace platform {

// What an operator does with the calendar of live events: he plans one year, and writes it anew for each.
// Gives the table with the events of the last, the present and the next year, so that on any day one runs or
// the next is announced. Each edition has its own "stage_num", by which its scores are kept apart.
std::string RepeatEveryYear(std::string_view calendar, engine::DateTime today);

}  // namespace platform
