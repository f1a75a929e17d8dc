#pragma once

#include <string>
#include <vector>

namespace app {

// Pictures in one file, row below row, so that one sees at a glance how something grows; a .jpg takes less
// room than a .png. Throws a std::runtime_error when a file can't be read or written.
void SaveSheet(const std::vector<std::vector<std::string>>& rows, const std::string& file);

}  // namespace app
