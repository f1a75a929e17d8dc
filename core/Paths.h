#pragma once

#include <string>
#include <string_view>

namespace core {

// Paths taken apart. "/" and "\" both separate; separators at the end don't count.
class Paths {
 public:
  static bool IsValidPath(std::string_view path);
  // Looks only at what stands behind the last separator.
  static bool IsValidFileName(std::string_view filename);

  // The last component; empty when there is none.
  static std::string_view ExtractBasePath(std::string_view filepath);
  // ".txt"; empty when there is none.
  static std::string_view ExtractExtension(std::string_view filepath);
  // What the last component lies in: "a/b" for "a/b/c", "/" for "/c", "." for "c"; empty for an empty path.
  static std::string_view ExtractDirectoryPath(std::string_view filepath);
  // Whether the name, in whatever case, is a whole component, or several in a row.
  static bool ContainsComponent(std::string_view path, std::string_view name);
  // Whether they lead to the same place, seen from the current folder.
  static bool AreEquivalent(const std::string& path1, const std::string& path2);

  // "Assets/Settings/Logger.asset" for "Settings/Logger"
  static std::string DetectAssetPathAssumptions(std::string path);
};

}  // namespace core
