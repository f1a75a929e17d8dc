#include "engine/base/Device.h"

#include <unistd.h>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

PerRun<Device> device;

std::string FindId() {
  const std::string path = Files::Join(Folders::Data(), "device-id");
  try {
    if (Files::IsFile(path)) return Files::ReadText(path);
    std::string id = NewGuid();
    Files::Write(path, id);
    return id;
  } catch (const FileError& error) {
    Log::Exception(error);
    return "n/a";
  }
}

PerRun<std::string> id(&FindId);

int FindMemorySize() {
  return static_cast<int>(int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) / (1024 * 1024));
}

}  // namespace

Device::Device() : applicationVersion(PEBBLEFORD_VERSION), memorySize(FindMemorySize()) {
#ifdef NDEBUG
  isDevelopmentBuild = false;
#else
  isDevelopmentBuild = true;
#endif
}

Device& Device::Current() {
  return *device;
}

const std::string& Device::Id() {
  return *id;
}

}  // namespace engine
