/*
 * Takes paths apart as plain text, with both slashes as separators. Most of the functions rest on
 * finding the last separator, usually after TrimEnd has dropped those at the end, and the
 * extractors that return views point into the caller's text. Only AreEquivalent and ProjectRoot
 * ask for the current folder.
 */
#include "core/Paths.h"

#include <strings.h>

#include <filesystem>

namespace core {
namespace {

constexpr std::string_view kSeparators = "/\\";

bool IsSeparator(char letter) {
  return kSeparators.find(letter) != std::string_view::npos;
}

std::string_view TrimEnd(std::string_view path) {
  // With nothing but separators the search gives npos, and adding 1 wraps to 0, so the result is
  // empty.
  return path.substr(0, path.find_last_not_of(kSeparators) + 1);
}

}  // namespace

bool Paths::IsValidPath(std::string_view path) {
  return !path.empty() && path.find('\0') == std::string_view::npos;
}

bool Paths::IsValidFileName(std::string_view filename) {
  // "folder/" passes, since its base is "folder", but "/" has no base and fails.
  return IsValidPath(ExtractBasePath(filename));
}

std::string_view Paths::ExtractBasePath(std::string_view filepath) {
  filepath = TrimEnd(filepath);
  return filepath.substr(filepath.find_last_of(kSeparators) + 1);
}

std::string_view Paths::ExtractExtension(std::string_view filepath, bool includeDot) {
  // The end isn't trimmed here, so "a.x/" has an empty name and no extension.
  const std::string_view name = filepath.substr(filepath.find_last_of(kSeparators) + 1);
  const size_t point = name.rfind('.');
  if (point == std::string_view::npos || point + 1 == name.size()) return {};
  return name.substr(includeDot ? point : point + 1);
}

std::string_view Paths::ExtractDirectoryPath(std::string_view filepath) {
  if (filepath.empty()) return {};
  const size_t separator = TrimEnd(filepath).find_last_of(kSeparators);
  // Nothing is left to split: "//" lies in "/", and "c" in ".".
  if (separator == std::string_view::npos) return IsSeparator(filepath[0]) ? filepath.substr(0, 1) : ".";
  // At least one character stays, or "/c" would lose its root.
  return filepath.substr(0, std::max<size_t>(separator, 1));
}

Paths::Parts Paths::Decompose(std::string_view filepath, bool trailingSlash) {
  Parts parts{std::string(ExtractDirectoryPath(filepath)), std::string(ExtractBasePath(filepath))};
  // The root already ends in a separator and mustn't get a second.
  if (trailingSlash && !parts.Directory.empty() && !IsSeparator(parts.Directory.back()))
    parts.Directory += '/';
  return parts;
}

bool Paths::ContainsComponent(std::string_view path, std::string_view name) {
  name = TrimEnd(name);
  // An empty name gives npos, which has to be cut down to the size.
  name.remove_prefix(std::min(name.find_first_not_of(kSeparators), name.size()));
  for (size_t start = 0; !name.empty() && start + name.size() <= path.size(); ++start) {
    const size_t end = start + name.size();
    // Both ends must touch a separator or the edge of the path: in "oldlogs/logs" the match at 3
    // follows a "d" and is passed over, the one at 8 counts.
    if ((start == 0 || IsSeparator(path[start - 1])) && (end == path.size() || IsSeparator(path[end])) &&
        strncasecmp(path.data() + start, name.data(), name.size()) == 0) {
      return true;
    }
  }
  return false;
}

bool Paths::AreEquivalent(const std::string& path1, const std::string& path2) {
  const auto full = [](const std::string& path) {
    // Dots are resolved in the text alone, so symbolic links aren't followed and the files needn't
    // exist.
    return std::filesystem::absolute(path).lexically_normal();
  };
  return path1 == path2 || full(path1) == full(path2);
}

const std::string& Paths::ProjectRoot() {
  // Read at the first call and kept, so later changes of folder don't move it.
  static const std::string root = std::filesystem::current_path().generic_string();
  return root;
}

std::string Paths::MakeRelativeToProject(std::string path) {
  std::ranges::replace(path, '\\', '/');
  // The slash keeps "/work2/b" from counting as inside "/work".
  const std::string start = ProjectRoot() + "/";
  return path.starts_with(start) ? path.substr(start.size()) : path;
}

std::string Paths::DetectAssetPathAssumptions(std::string path) {
  if (path.empty()) return path;
  if (ExtractExtension(path).empty()) path += ".asset";
  const bool isComplete = path.starts_with("Assets/") || path.starts_with("Packages/");
  return isComplete ? path : "Assets/" + path;
}

}  // namespace core
