#pragma once

namespace framework {

// The folder with all that the game keeps, for the length of a run: made when it is missing, and closed to
// any other game, which would write its save over this one's.
class DataFolder {
 public:
  // One that the player has chosen keeps the rights that he gave it; else only its owner may look into it.
  // Raises CannotStart when there is no such folder, or when a game runs in it already, and still does after
  // that many seconds: one that was closed may have something left to do.
  explicit DataFolder(bool isChosen, double patience = 0);
  ~DataFolder();
  DataFolder(const DataFolder&) = delete;
  DataFolder& operator=(const DataFolder&) = delete;

 private:
  int handle_ = -1;
};

}  // namespace framework
