#pragma once

#include <string>
#include <vector>

namespace app {

// The words of a script's line, the name of its step first.
using Words = std::vector<std::string>;

// Both throw a UsageError. `form` is how the step is written.
void Need(const Words& words, size_t count, const std::string& form);
float ReadNumber(const std::string& word);

}  // namespace app
