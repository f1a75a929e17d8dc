#pragma once

#include <cstdint>
#include <string>

#include "engine/base/OrderedMap.h"

namespace platform {

// What a network says of an advertisement that it has delivered.
struct AdResponse {
  std::string adapterClassName;  // of the network that filled it
  std::string responseId;
  std::string adSourceInstanceName;
  engine::OrderedMap<std::string, std::string> extras;
};

// What an advertisement has earned when it was seen.
struct AdValue {
  int64_t micros = 0;  // millionths of the currency unit
  std::string currencyCode = "USD";
  std::string precision = "Estimated";
};

struct AdError {
  std::string message;
  int code = 0;
};

}  // namespace platform
