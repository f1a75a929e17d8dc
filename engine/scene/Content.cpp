/*
 * Finds the content folder and reads, lists and checks files by their names relative to it. Names
 * found once are remembered in `present`, which Exists fills and SetFolder clears. UnloadUnused
 * calls whatever has joined OnUnload, so that caches elsewhere can let go.
 */
#include "engine/scene/Content.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <unordered_set>

#include "engine/base/PerRun.h"

namespace engine {
namespace {

// Beside the program when it was installed, else where it was built.
std::filesystem::path FindFolder() {
  if (const char* given = std::getenv("PEBBLEFORD_CONTENT")) return given;
  std::error_code ignored;
  const auto program = std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
  // Goes up from the program's folder: for /a/b/app it tries /a/b/content, then /a/content. If the
  // link cannot be read, the path is empty and the loop does not run.
  for (auto folder = program; folder.has_relative_path(); folder = folder.parent_path()) {
    if (std::filesystem::is_directory(folder / "content", ignored)) return folder / "content";
  }
  return "content";
}

std::filesystem::path& CurrentFolder() {
  static std::filesystem::path folder = FindFolder();
  return folder;
}

PerRun<CallbackList<>> onUnload;
PerRun<std::unordered_set<std::string>> present;  // a scene asks for the same models over and over

}  // namespace

const std::filesystem::path& Content::Folder() {
  return CurrentFolder();
}

void Content::SetFolder(std::filesystem::path folder) {
  CurrentFolder() = std::move(folder);
  present->clear();
}

bool Content::Exists(const std::string& name) {
  if (present->contains(name)) return true;
  std::error_code ignored;
  const bool isPresent = std::filesystem::is_regular_file(Folder() / name, ignored);
  // Only a found file is remembered, so one that is added later is still noticed.
  if (isPresent) present->insert(name);
  return isPresent;
}

std::string Content::Read(const std::string& name) {
  std::ifstream file(Folder() / name, std::ios::binary | std::ios::ate);
  // Opening a directory can succeed on Linux, so Exists also asks for a regular file.
  if (!file || !Exists(name)) throw ContentError(name, 1, "there is no such file in the content folder");
  // The file was opened at its end, so the position is its size.
  std::string text(static_cast<size_t>(file.tellg()), '\0');
  file.seekg(0).read(text.data(), static_cast<std::streamsize>(text.size()));
  return text;
}

std::vector<std::string> Content::List(const std::string& folder, const std::string& extension) {
  std::vector<std::string> names;
  std::error_code ignored;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Folder() / folder, ignored)) {
    if (entry.is_regular_file() && entry.path().extension() == extension) {
      names.push_back(entry.path().lexically_relative(Folder()).generic_string());
    }
  }
  // Directories are walked in no fixed order. A folder that cannot be opened gives an empty list.
  std::ranges::sort(names);
  return names;
}

void Content::UnloadUnused() {
  OnUnload()();
}

CallbackList<>& Content::OnUnload() {
  return *onUnload;
}

}  // namespace engine
