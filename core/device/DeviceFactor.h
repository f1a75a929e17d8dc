#pragma once

#include <string>
#include <string_view>

#include "core/HashMap.h"
#include "core/device/DeviceDimensions.h"
#include "engine/base/Curve.h"

namespace core {

// What one fact about a device weighs: a quantity by a curve, everything else by its text.
//
//   DeviceFactor(DeviceDimension::TotalRAM).Key(1000, 0).Key(4000, 1)
//   DeviceFactor(DeviceDimension::DeviceBrand).Key("samsung", 0.25f)
class DeviceFactor {
 public:
  explicit DeviceFactor(DeviceDimension dim = DeviceDimension::None) : dimension_(dim) {}

  DeviceDimension Dimension() const { return dimension_; }
  bool IsContinuous() const { return !curve_.IsEmpty(); }
  bool IsDiscrete() const { return discrete_.Count() > 0; }
  bool IsEmpty() const { return !IsContinuous() && !IsDiscrete(); }

  DeviceFactor& Key(float key, float weight);
  // A text that says a quantity is one: "2000", "16:9" for a screen, "UTC+2" for a time zone.
  DeviceFactor& Key(std::string_view key, float weight);
  DeviceFactor& Merge(const DeviceFactor& other);

  // See engine::Curve.
  DeviceFactor& EaseCurve();
  DeviceFactor& SmoothCurve(float weight = 1);

  float Evaluate() const;
  // "\"TotalRAM\" (3000)"
  std::string ToString() const;

 private:
  DeviceDimension dimension_;
  engine::Curve curve_;
  HashMap<std::string, float> discrete_;
};

}  // namespace core
