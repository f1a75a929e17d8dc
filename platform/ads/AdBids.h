#pragma once

#include <functional>
#include <string>

namespace platform {

// The house that bids for places of advertisements before the others are asked. Nobody bids here.
class AdBids {
 public:
  struct Place {
    std::string slot;
    int width = 0;
    int height = 0;
    bool isVideo = false;
  };
  // "amazon_ad_response" or "amazon_ad_error", and what it says. It may come on another thread.
  using Answer = std::function<void(const std::string& parameter, const std::string& value)>;

  static void Initialize(const std::string& appId);
  static void Request(const Place& place, const Answer& answer);
  // Goes along with the next request for that unit.
  static void PassOn(const std::string& unit, const std::string& parameter, const std::string& value);
};

}  // namespace platform
