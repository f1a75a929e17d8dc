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
  static std::string_view ExtractExtension(std::string_view filepath, bool includeDot = true);
  // What the last component lies in: "a/b" for "a/b/c", "/" for "/c", "." for "c"; empty for an empty path.
  static std::string_view ExtractDirectoryPath(std::string_view filepath);
  // Both of these. A trailing slash makes it easy to put them together again.
  struct Parts {
    std::string Directory;
    std::string Base;
    bool operator==(const Parts&) const = default;
  };
  static Parts Decompose(std::string_view filepath, bool trailingSlash = true);
  // Whether the name, in whatever case, is a whole component, or several in a row.
  static bool ContainsComponent(std::string_view path, std::string_view name);
  // Whether they lead to the same place, seen from the current folder.
  static bool AreEquivalent(const std::string& path1, const std::string& path2);

  // The folder in which the program was started, and a path seen from there. One that leads elsewhere stays.
  static const std::string& ProjectRoot();
  static std::string MakeRelativeToProject(std::string path);

  // "Assets/Settings/Logger.asset" for "Settings/Logger"
  static std::string DetectAssetPathAssumptions(std::string path);
};

}  // namespace core
