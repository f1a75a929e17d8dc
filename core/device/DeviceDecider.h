#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "core/device/DeviceFactor.h"

namespace core {

// Rules as people keep them in tables.
struct DeviceDeciderData {
  struct Row {
    std::string Dimension;
    std::string Key;  // several with "|" between them
    std::string Weight;
    static auto Fields() { return engine::Fields<&Row::Dimension, &Row::Key, &Row::Weight>(); }
  };
  std::vector<Row> Rows;
  bool EaseCurves = false;
  float SmoothCurves = 0;
  static auto Fields() {
    return engine::Fields<&DeviceDeciderData::Rows, &DeviceDeciderData::EaseCurves,
                          &DeviceDeciderData::SmoothCurves>();
  }
};

// Says yes to a device when what is known of it weighs enough.
class DeviceDecider {
 public:
  static constexpr float DEFAULT_THRESHOLD = 1;
  static constexpr float MAX_THRESHOLD = std::numeric_limits<float>::max() / 2;

  explicit DeviceDecider(float threshold = DEFAULT_THRESHOLD, bool verbose = false)
      : Threshold(threshold), Verbose(verbose) {}
  explicit DeviceDecider(const DeviceDeciderData& data, float threshold = DEFAULT_THRESHOLD,
                         bool verbose = false)
      : DeviceDecider(threshold, verbose) {
    Load(data);
  }

  float Threshold;
  bool Verbose;  // writes into the log how it comes to its decision

  // False when no row could be used. What was there before stays.
  bool Load(const DeviceDeciderData& data);
  bool ParseRow(const std::string& dimension, const std::string& key, const std::string& weight);
  // How many keys it has added.
  int AddRow(DeviceDimension dim, std::string_view discreteKey, float weight);
  DeviceDecider& Add(const DeviceFactor& factor);
  void ClearFactors() { factors_.clear(); }
  int FactorCount() const { return static_cast<int>(factors_.size()); }
  int ContinuousCount() const;
  void EaseCurves();
  void SmoothCurves(float weight = 1);

  void Enable(float threshold = DEFAULT_THRESHOLD) { Threshold = threshold; }
  // From now on it says the same to everybody.
  void Disable(bool constantDecision = false) { Threshold = constantDecision ? 0 : MAX_THRESHOLD; }
  // What it then says; none while it is enabled.
  std::optional<bool> ConstantDecision() const;
  bool IsDisabled() const { return ConstantDecision().has_value(); }

  bool Decide() const;
  bool Decide(float& sum) const;
  // Looks no further than it must.
  bool DecideShort() const;

 private:
  bool Weigh(bool stopsEarly, float& sum) const;
  DeviceFactor& FactorOf(DeviceDimension dim);

  std::vector<DeviceFactor> factors_;  // one for each dimension
};

}  // namespace core
