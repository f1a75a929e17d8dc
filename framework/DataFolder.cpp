/*
 * Opens the root folder for saved games, made first if missing, and keeps an exclusive flock on it
 * while the object lives. The constructor opens, locks and then sets the rights; the destructor
 * closes the handle, which lets the lock go.
 */
#include "framework/DataFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Sleep.h"
#include "framework/CannotStart.h"
#include "framework/Paths.h"

namespace framework {

DataFolder::DataFolder(bool isChosen, double patience) {
  constexpr double kStep = 0.1;
  const std::string path = Paths::RootDirectory();
  const bool isNew = !engine::Files::IsFolder(path);
  try {
    if (isNew) engine::Files::MakeFolder(path);
    handle_ = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle_ < 0) throw engine::FileError::FromSystem(path, errno);
  } catch (const engine::FileError& error) {
    throw CannotStart("There is no folder for saved games: " + std::string(error.what()));
  }
  // Goes with the process, however that ends. Where a disk knows no locks, the game goes on without.
  while (flock(handle_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    if (patience <= 0) {
      // No destructor runs after a constructor that throws, so the handle must be closed here.
      close(handle_);
      throw CannotStart("The game is running already.");
    }
    engine::Sleep(engine::TimeSpan::FromSeconds(kStep));
    // With 0.25 it sleeps three times and tries four; with 0 it tries once.
    patience -= kStep;
  }
  if (isNew || !isChosen) fchmod(handle_, S_IRWXU);
}

DataFolder::~DataFolder() {
  close(handle_);
}

}  // namespace framework
