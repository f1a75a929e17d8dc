#pragma once

#include <string>

namespace core {

// Facts about the device.
class DeviceSpy {
 public:
  // Two letters in small ones, "iv" while it is not known.
  static std::string CountryISOString() { return "iv"; }
  static std::string Model() { return {}; }
};

}  // namespace core
