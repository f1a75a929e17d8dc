#pragma once

#include <string>

namespace framework {

// What is wrong with the configuration in force. Its tables are read again and again, and the log says
// everything once.
class FlightFaults {
 public:
  static void Log(const std::string& fault);
  // Another configuration is in force.
  static void Forget();
};

}  // namespace framework
