#pragma once

#include <string>

#include "framework/Event.h"

namespace framework {

// After every download but one that can't be read.
struct OnFlightDownloadedEvent : IEventWithData {
  bool isSuccess = false;
  int flightNumber = 0;  // -2: downloaded, but not in force yet
  std::string error;
};
// Another configuration is in force.
struct OnFlightUpdateEvent : IEvent {};

}  // namespace framework
