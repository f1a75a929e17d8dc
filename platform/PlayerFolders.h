#pragma once

#include <string>

namespace platform {

// Where the player of a desktop keeps his own things, not the game's.
class PlayerFolders {
 public:
  static std::string Pictures() { return Find("PICTURES", "Pictures"); }
  static std::string Videos() { return Find("VIDEOS", "Videos"); }

 private:
  // By the name in his "user-dirs.dirs", or below his home folder.
  static std::string Find(const std::string& name, const std::string& otherwise);
};

}  // namespace platform
