#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Callback.h"

namespace engine {

// Something in a content file is wrong. The text says where and what: "stalls.scene:12: ...".
class ContentError : public std::runtime_error {
 public:
  ContentError(const std::string& file, int line, const std::string& sentence)
      : std::runtime_error(file + ":" + std::to_string(line) + ": " + sentence) {}
};

// The files that the game is made of, by their names below `content/`.
class Content {
 public:
  static const std::filesystem::path& Folder();
  static void SetFolder(std::filesystem::path folder);

  static bool Exists(const std::string& name);
  // Throws a ContentError when there is no such file.
  static std::string Read(const std::string& name);
  // Below `folder`, sorted, with that extension.
  static std::vector<std::string> List(const std::string& folder, const std::string& extension);

  // Lets go of what was read and is used by nobody now. It is read again when it is needed.
  static void UnloadUnused();
  // For whoever keeps what he has read.
  static CallbackList<>& OnUnload();
};

}  // namespace engine
