#pragma once

#include <optional>
#include <string>

namespace engine {

// Where the program keeps the user's files. The folders are made when something is written into them.
class Folders {
 public:
  // Saves, preferences and everything else that must last.
  static std::string Data();
  static std::string Documents();
  // What may be deleted at any time.
  static std::string Cache();

  // Puts all of them under one folder, also after the game has been started anew in the same process.
  static void SetRoot(std::string folder);
  // False for a folder that goes with its test: nothing there is worth waiting for the disk.
  static bool AreLasting();
};

// An empty folder that stands in for the user's as long as this lives, and goes with it.
class ScratchFolders {
 public:
  ScratchFolders();
  ~ScratchFolders();
  ScratchFolders(const ScratchFolders&) = delete;
  ScratchFolders& operator=(const ScratchFolders&) = delete;

  const std::string& Path() const { return path_; }

 private:
  std::string path_;
  std::optional<std::string> outer_;
  bool wasLasting_;
};

}  // namespace engine
