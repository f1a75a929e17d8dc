#include "engine/base/Device.h"

#include <fcntl.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <fstream>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

PerRun<Device> device;
PerRun<CallbackList<>> onLowMemory;

// What a power cut has left of the file is no id, and nobody could log in with it.
std::string FindId() {
  const std::string path = Files::Join(Folders::Data(), "device-id");
  constexpr size_t kGuidLength = 32;
  try {
    std::string id = Files::IsFile(path) ? Files::ReadText(path) : "";
    if (id.size() != kGuidLength) {
      id = NewGuid();
      Files::Write(path, id);
    }
    return id;
  } catch (const FileError& error) {
    Log::Exception(error);
    return "n/a";
  }
}

PerRun<std::string> id(&FindId);

// Without what its distributor adds to the version: "Linux 6.1.0" for "6.1.0-18-amd64".
std::string FindOperatingSystem() {
  utsname system{};
  if (uname(&system) != 0) return "n/a";
  const std::string_view release = system.release;
  return std::string(system.sysname).append(" ").append(release.substr(0, release.find_first_of("-+_")));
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

// The maker and then the product, as phones have it: "Dell XPS 13 9310".
std::string FindModel() {
  const auto read = [](const char* path) {
    std::ifstream file(path);
    std::string line;
    std::getline(file, line);
    return std::string(Trim(line));
  };
  const std::string product = read("/sys/class/dmi/id/product_name");
  if (product.empty()) return "n/a";
  const std::string maker = read("/sys/class/dmi/id/sys_vendor");
  const std::string brand = maker.substr(0, maker.find(' '));
  return product.starts_with(brand) ? product : brand + " " + product;
}

int FindMemorySize() {
  return static_cast<int>(int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) / (1024 * 1024));
}

std::string FindProcessorFact(std::string_view name) {
  std::ifstream facts("/proc/cpuinfo");
  for (std::string line; std::getline(facts, line);) {
    const size_t colon = line.find(": ");
    if (line.starts_with(name) && colon != std::string::npos) return line.substr(colon + 2);
  }
  return {};
}

std::string FindProcessorType() {
  utsname system{};
  const std::string_view machine = uname(&system) == 0 ? system.machine : "n/a";
  const std::string model = FindProcessorFact("model name");
  if (machine.starts_with("aarch64")) return "ARM64 " + model;
  if (machine.starts_with("armv7")) return "ARMv7 " + model;
  return model.empty() ? std::string(machine) : model;
}

// One of the system's figures about the program, in the order in which it lists them. Some ask in every
// frame, and without a window there are thousands of those in a second: so the file stays open, and is read
// anew only once a frame of a window would be over.
int64_t ReadMemoryFigure(int index) {
  using std::chrono::steady_clock;
  static const int file = open("/proc/self/statm", O_RDONLY | O_CLOEXEC);
  static char text[128];
  static steady_clock::time_point end;
  if (const auto now = steady_clock::now(); now >= end) {
    const ssize_t length = pread(file, text, sizeof text - 1, 0);
    text[std::max<ssize_t>(length, 0)] = 0;
    end = now + std::chrono::milliseconds(10);
  }
  char* next = text;
  int64_t pages = 0;
  for (; index >= 0; --index) pages = std::strtoll(next, &next, 10);
  return pages * sysconf(_SC_PAGESIZE);
}

}  // namespace

Device::Device()
    : applicationVersion(PEBBLEFORD_VERSION),
      operatingSystem(FindOperatingSystem()),
      model(FindModel()),
      locale(FindLocale()),
      memorySize(FindMemorySize()),
      processorType(FindProcessorType()),
      processorCount(static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN))),
      processorFrequency(std::atoi(FindProcessorFact("cpu MHz").c_str())) {
#ifdef NDEBUG
  isDevelopmentBuild = false;
#else
  isDevelopmentBuild = true;
#endif
}

std::string Device::Country() const {
  const size_t dash = locale.rfind('-');
  return dash == std::string::npos ? "US" : locale.substr(dash + 1);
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
  return ReadMemoryFigure(1);
}

int64_t Device::ReservedMemory() {
  return ReadMemoryFigure(5);
}

}  // namespace engine
