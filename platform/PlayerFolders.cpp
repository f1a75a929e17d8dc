/*
 * Looks up a folder in the desktop's own settings and falls back to one below HOME. A settings
 * file that can't be opened yields no lines, and so leads to the same fallback.
 */
#include "platform/PlayerFolders.h"

#include <cstdlib>
#include <fstream>

#include "engine/base/Files.h"
#include "engine/base/Text.h"

namespace platform {
namespace {

std::string Get(const char* variable) {
  const char* value = std::getenv(variable);
  return value ? value : "";
}

}  // namespace

// A line there reads: XDG_PICTURES_DIR="$HOME/Bilder"
std::string PlayerFolders::Find(const std::string& name, const std::string& otherwise) {
  const std::string home = Get("HOME");
  const std::string settings = Get("XDG_CONFIG_HOME");
  std::ifstream lines((settings.empty() ? home + "/.config" : settings) + "/user-dirs.dirs");
  const std::string beginning = "XDG_" + name + "_DIR=\"";
  for (std::string line; std::getline(lines, line);) {
    if (!line.starts_with(beginning) || !line.ends_with('"')) continue;
    // Cuts out what stands between the quotes: in the line above, 31 characters less 18 before the
    // path and 1 after it leave the 12 of "$HOME/Bilder".
    const std::string path = line.substr(beginning.size(), line.size() - beginning.size() - 1);
    return engine::Replace(path, "$HOME", home);
  }
  return engine::Files::Join(home, otherwise);
}

}  // namespace platform
