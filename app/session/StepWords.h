#pragma once

#include <string>
#include <vector>

namespace app {

// The words of a script's line, the name of its step first.
using Words = std::vector<std::string>;

// All throw a UsageError. `form` is how the step is written.
void Need(const Words& words, size_t count, const std::string& form);
float ReadNumber(const std::string& word);
float ReadNumber(const std::string& word, float least, float most);
float ReadSeconds(const std::string& word);  // that a game may play on

}  // namespace app
