#pragma once

#include <functional>

namespace app {

// What a program ends with that tries the game: 0 when `run` found everything well, 1 when it didn't, and 2,
// after telling how the program is used, when it can't make sense of its words and throws a
// std::invalid_argument.
int RunTrial(const char* usage, const std::function<bool()>& run);

}  // namespace app
