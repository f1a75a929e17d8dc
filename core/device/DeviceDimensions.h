#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace core {

// What a rule may ask about a device: a bit each. The sign says that it is a quantity.
enum class DeviceDimension : int32_t {
  None = 0,
  Continuous = INT32_MIN,

  OSVersion = Continuous | 1 << 0,
  TotalRAM = Continuous | 1 << 1,
  AvailRAM = Continuous | 1 << 2,
  TotalDisk = Continuous | 1 << 3,  // nobody knows it, nor the next one
  AvailDisk = Continuous | 1 << 4,
  PixelDensity = Continuous | 1 << 5,
  ProcessorNum = Continuous | 1 << 6,
  ProcessorFreq = Continuous | 1 << 7,
  Timezone = Continuous | 1 << 8,
  Processor = 1 << 9,
  Is64Bit = 1 << 10,
  DeviceBrand = 1 << 11,
  DeviceModel = 1 << 12,
  IsTablet = 1 << 13,
  IsT1Graphics = 1 << 14,
  GPUVendor = 1 << 15,
  GPUModel = 1 << 16,
  ReportedGeo = 1 << 17,
  ThresholdRAM = Continuous | 1 << 18,
  DisplayHz = Continuous | 1 << 19,
  AspectRatio = Continuous | 1 << 20,
  IsBlueStacks = 1 << 21,
};

class DeviceDimensions {
 public:
  static constexpr bool IsContinuous(DeviceDimension dim) { return static_cast<int32_t>(dim) < 0; }

  // A float for quantities, else a text or a bool; none for what nobody knows.
  static engine::Value QueryValue(DeviceDimension dim);
  // False when there is no such value, or one of another kind; its text is given all the same.
  template <class T>
  static bool TryQueryValue(DeviceDimension dim, T& value, std::string& text) {
    const engine::Value found = QueryValue(dim);
    const T* fitting = found.As<T>();
    value = fitting ? *fitting : T{};
    text = found.Format();
    return fitting != nullptr;
  }

  // By name in any case, or by number.
  static std::optional<DeviceDimension> TryParse(std::string_view text);
  static std::string NameOf(DeviceDimension dim);
};

}  // namespace core
