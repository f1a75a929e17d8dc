#pragma once

#include "platform/ads/MobileAds.h"

namespace platform {

// Keeps some advertisements of one unit ready, and fetches another for each that is taken.
class AdPreloader {
 public:
  struct Notices {  // all of them may come on another thread
    std::function<void()> preloaded;
    std::function<void(const AdError& error)> failed;
    std::function<void()> exhausted;
  };

  // Under a name that the caller chooses.
  static void Preload(AdFormat format, const std::string& id, const std::string& unit, size_t bufferSize,
                      const Notices& notices);
  static bool IsAdAvailable(const std::string& id);
  // None when there is none.
  static FullScreenAdHandle Take(const std::string& id);
  static void Destroy(const std::string& id);

 private:
  static void Fill(const std::string& id);
};

}  // namespace platform
