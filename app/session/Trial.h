#pragma once

#include <cstdint>
#include <functional>

namespace app {

// What a program ends with that tries the game: 0 when `run` found everything well, 1 when it didn't, and 2,
// after telling how the program is used, when it can't make sense of its words and throws a
// std::invalid_argument.
int RunTrial(const char* usage, const std::function<bool()>& run);

// Plays a game for each seed, in a process of its own and as many at once as there are processors. Tells
// whether all went well; `whenDone` hears of each as it ends.
bool PlaySeeds(uint64_t first, uint64_t last, const std::function<bool(uint64_t seed)>& play,
               const std::function<void(uint64_t seed)>& whenDone = {});

}  // namespace app
