#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Callback.h"
#include "engine/base/Type.h"

namespace engine {

// What the program runs on, and what it is called there. The boot and tests may change any of it for their
// run.
struct Device {
  enum class System { Android, iPhone, Desktop };

  System system = System::Desktop;
  // Run by those who make the game, who may change its settings meanwhile.
  bool isEditor = false;
  bool isDevelopmentBuild;
  std::string applicationId = "com.brimvel.pebbleford";
  std::string applicationVersion;
  // As the system itself says it: "Android OS 13 / API-33 (TP1A.220624/1234)" on a phone.
  std::string operatingSystem;
  std::string model;          // "samsung SM-G991B", or "n/a"
  std::string locale;         // the language and country that its user has chosen: "pt-BR"
  int memorySize;             // in MB
  std::string processorType;  // begins with "ARM64" or "ARMv7" on such a one
  int processorCount;
  int processorFrequency;  // in MHz, 0 when the system keeps it to itself
  // The screen doesn't dim while nobody touches it.
  bool staysAwake = false;

  Device();
  static Device& Current();

  // The country of its locale: "BR".
  std::string Country() const;
  static auto Fields() { return engine::Fields<&Device::locale, &Device::model, &Device::memorySize>(); }

  // The same in every run on the same user's files.
  static const std::string& Id();
  // What the program takes up, in bytes, as of the last hundredth of a second.
  static int64_t UsedMemory();
  // What it may write to, used or not.
  static int64_t ReservedMemory();
  // The system has none left to give.
  static CallbackList<>& OnLowMemory();
};

}  // namespace engine
