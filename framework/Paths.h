#pragma once

#include <string>
#include <string_view>

namespace framework {

// The folders that the framework keeps its files in.
class Paths {
 public:
  static std::string RootDirectory();
  // Saves. Made when it is missing.
  static std::string DocumentsDirectory();
  static std::string FlightCacheDirectory() { return Combine(RootDirectory(), "flight"); }
  static std::string TemporaryCacheDirectory();
  // A second part that begins at the root stands alone.
  static std::string Combine(std::string_view directory, std::string_view file);
};

}  // namespace framework
