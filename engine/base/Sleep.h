#pragma once

#include "engine/base/TimeSpan.h"

namespace engine {

// Holds the program up for that long. A clock that is turned by hand goes on by as much, at once.
void Sleep(TimeSpan time);

}  // namespace engine
