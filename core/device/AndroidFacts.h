#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace core {

// What only the phone's own system can tell. What it refuses is logged, and then reads as nothing.
class AndroidFacts {
 public:
  struct Memory {
    int64_t total;
    int64_t available;
    int64_t threshold;  // with less than that the system is in need
    bool isLow;
  };
  // Asks again after some frames. None once it has failed: a device whose answer is broken is not asked
  // twice.
  static std::optional<Memory> AskMemory();

  struct AdvertisingId {
    std::string id;  // empty when it is limited
    bool isLimited = false;
  };
  static AdvertisingId AskAdvertisingId();

  static std::string AskVendorId();
  static std::string AskCarrier();
  static std::string AskBrowser();
  static bool IsLowRamDevice();

  // Of the language that the phone is set to, in capitals: two letters and three.
  static std::string AskLanguage();
  static std::string AskLanguage3();
};

}  // namespace core
