#pragma once

#include <optional>
#include <string>

#include "core/Promise.h"
#include "core/TimeInterval.h"
#include "core/device/DeviceSpy.h"

namespace core {

// Asks the backend for the country that the device's network address belongs to. The answer is kept for later
// runs, and is what DeviceSpy::CountryISOString() gives. All callers share one promise; its value is the
// reply, and the country itself comes by DeviceSpy::LittleBirdie.
//
//   DeviceSpy::GeoIP::FetchIfStale(TimeInterval::OfDays(30));
class DeviceSpy::GeoIP {
 public:
  static constexpr int DEFAULT_TIMEOUT = 30;  // seconds

  // Where the question goes, and the proof that it comes from us: both belong to the deployment.
  struct Service {
    std::string address;
    std::string hash;
  };
  // For this run. Without one there is nobody to ask.
  static void SetService(Service service);

  static std::optional<std::string> CachedValue();
  static engine::DateTime LastFetchedAt();
  static TimeInterval TimeSinceLastFetched();
  static bool IsFetching();
  // Whether there has ever been an answer.
  static bool HasFetched();
  // Whether the device's country is the one found here.
  static bool IsUsed();

  // Settles at once when the last answer is younger than that.
  static Promise<std::string> FetchIfStale(TimeInterval staleAfter, int timeout = DEFAULT_TIMEOUT);
  // Whoever calls this awaits the promise.
  static Promise<std::string> Fetch(int timeout = DEFAULT_TIMEOUT);
  static void AbortFetch();
  // Forgets the answer.
  static void Reset();
};

}  // namespace core
