/*
 * Works out where the user's files lie: a root that was set wins over the XDG variables, and these
 * over the usual places below the home folder. The root and its lasting flag are shared by the
 * whole process. ScratchFolders swaps both and puts them back, so nested ones must end in reverse
 * order.
 */
#include "engine/base/Folders.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "engine/base/Files.h"

namespace engine {
namespace {

// Outlasts a run, since the game is started again on the same files.
std::optional<std::string> root;
bool areLasting = true;

std::string Home() {
  if (const char* home = std::getenv("HOME"); home && *home) return home;
  const passwd* user = getpwuid(getuid());
  return user ? user->pw_dir : "/";
}

std::string UserFolder(const char* variable, const char* usual) {
  const char* given = std::getenv(variable);
  // Unset, empty and relative values all give way to the usual place.
  const std::string folder = given && *given == '/' ? given : Files::Join(Home(), usual);
  return Files::Join(folder, "pebbleford");
}

}  // namespace

std::string Folders::Data() {
  return root ? *root : UserFolder("XDG_DATA_HOME", ".local/share");
}

std::string Folders::Documents() {
  return Files::Join(Data(), "Documents");
}

std::string Folders::Cache() {
  return root ? Files::Join(*root, "Cache") : UserFolder("XDG_CACHE_HOME", ".cache");
}

void Folders::SetRoot(std::string folder) {
  // Made absolute at once, so that a later change of the working folder doesn't move it.
  root = std::filesystem::absolute(folder).lexically_normal();
}

bool Folders::AreLasting() {
  return areLasting;
}

ScratchFolders::ScratchFolders() : outer_(root), wasLasting_(areLasting) {
  path_ = std::filesystem::temp_directory_path() / "pebbleford-XXXXXX";
  // mkdtemp fills in the X's within path_. The root changes only afterwards, since no destructor
  // would put it back after a throw here.
  if (!mkdtemp(path_.data())) throw FileError::FromSystem(path_, errno);
  root = path_;
  areLasting = false;
}

ScratchFolders::~ScratchFolders() {
  root = outer_;
  areLasting = wasLasting_;
  std::error_code ignored;
  std::filesystem::remove_all(path_, ignored);
}

}  // namespace engine
