#pragma once

#include <cstdint>

namespace core {

// Whether the time that the program spends in the background is part of a duration.
enum class DurationPolicy : int32_t { IgnoreMultitask = 0, IncludeMultitask = 1, Default = 0 };

}  // namespace core
