/*
 * Maps the engine's folders to those that the framework uses. On a phone the saves lie in the data
 * folder itself, on a desktop in the documents folder.
 */
#include "framework/Paths.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"

namespace framework {

std::string Paths::RootDirectory() {
  return engine::Folders::Data();
}

std::string Paths::DocumentsDirectory() {
  const bool isPhone = engine::Device::Current().system != engine::Device::System::Desktop;
  std::string folder = isPhone ? RootDirectory() : engine::Folders::Documents();
  // Checked at each call, so the folder is made again if it was deleted during the run.
  if (!engine::Files::IsFolder(folder)) engine::Files::MakeFolder(folder);
  return folder;
}

std::string Paths::TemporaryCacheDirectory() {
  return engine::Folders::Cache();
}

std::string Paths::Combine(std::string_view directory, std::string_view file) {
  return engine::Files::Join(directory, file);
}

}  // namespace framework
