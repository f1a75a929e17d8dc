#pragma once

#include <compare>
#include <cstdint>

namespace engine {

// A date and time in steps of 100 ns since the beginning of year 1, as saved data holds it.
class DateTime {
 public:
  enum class Zone : uint8_t { Unspecified = 0, Utc = 1, Local = 2 };

  static constexpr int64_t kMaxTicks = 3155378975999999999;

  constexpr DateTime() = default;
  constexpr explicit DateTime(int64_t ticks, Zone zone = Zone::Unspecified) : ticks_(ticks), zone_(zone) {}

  constexpr int64_t Ticks() const { return ticks_; }
  constexpr Zone GetZone() const { return zone_; }

  // Dates compare by their ticks alone.
  constexpr auto operator<=>(const DateTime& other) const { return ticks_ <=> other.ticks_; }
  constexpr bool operator==(const DateTime& other) const { return ticks_ == other.ticks_; }

 private:
  int64_t ticks_ = 0;
  Zone zone_ = Zone::Unspecified;
};

}  // namespace engine
