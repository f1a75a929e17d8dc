#include "engine/base/Device.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <fstream>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

PerRun<Device> device;
PerRun<CallbackList<>> onLowMemory;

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

std::string FindOperatingSystem() {
  utsname system{};
  return uname(&system) == 0 ? std::string(system.sysname) + " " + system.release : "n/a";
}

// "de_AT.UTF-8" in the environment.
std::string FindLocale() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (!value || !*value) continue;
    std::string locale(value, std::strcspn(value, ".@"));
    if (locale == "C" || locale == "POSIX") break;
    std::ranges::replace(locale, '_', '-');
    return locale;
  }
  return "en-US";
}

int FindMemorySize() {
  return static_cast<int>(int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) / (1024 * 1024));
}

}  // namespace

Device::Device()
    : applicationVersion(PEBBLEFORD_VERSION),
      operatingSystem(FindOperatingSystem()),
      locale(FindLocale()),
      memorySize(FindMemorySize()) {
#ifdef NDEBUG
  isDevelopmentBuild = false;
#else
  isDevelopmentBuild = true;
#endif
}

CallbackList<>& Device::OnLowMemory() {
  return *onLowMemory;
}

Device& Device::Current() {
  return *device;
}

const std::string& Device::Id() {
  return *id;
}

int64_t Device::UsedMemory() {
  int64_t all = 0;
  int64_t resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return resident * sysconf(_SC_PAGESIZE);
}

}  // namespace engine
