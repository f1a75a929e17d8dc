#include "core/device/DeviceDecider.h"

#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace core {

bool DeviceDecider::Load(const DeviceDeciderData& data) {
  constexpr float kNothing = 1e-6f;
  if (data.Rows.empty()) return true;
  int count = 0;
  for (const auto& row : data.Rows) count += ParseRow(row.Dimension, row.Key, row.Weight) ? 1 : 0;
  if (data.EaseCurves) EaseCurves();
  if (std::abs(data.SmoothCurves) >= kNothing) SmoothCurves(data.SmoothCurves);
  return count > 0;
}

bool DeviceDecider::ParseRow(const std::string& dimension, const std::string& key,
                             const std::string& weight) {
  const auto number = engine::ParseNumber<float>(weight);
  const auto dim = DeviceDimensions::TryParse(dimension);
  return number && dim && AddRow(*dim, key, *number) > 0;
}

int DeviceDecider::AddRow(DeviceDimension dim, std::string_view discreteKey, float weight) {
  DeviceFactor& factor = FactorOf(dim);
  int count = 0;
  for (const std::string_view piece : engine::Split(discreteKey, '|')) {
    const std::string_view key = engine::Trim(piece);
    if (key.empty()) continue;
    factor.Key(key, weight);
    ++count;
  }
  return count;
}

DeviceDecider& DeviceDecider::Add(const DeviceFactor& factor) {
  FactorOf(factor.Dimension()).Merge(factor);
  return *this;
}

DeviceFactor& DeviceDecider::FactorOf(DeviceDimension dim) {
  const auto found = std::ranges::find(factors_, dim, &DeviceFactor::Dimension);
  return found == factors_.end() ? factors_.emplace_back(dim) : *found;
}

int DeviceDecider::ContinuousCount() const {
  return static_cast<int>(
      std::ranges::count_if(factors_, &DeviceDimensions::IsContinuous, &DeviceFactor::Dimension));
}

void DeviceDecider::EaseCurves() {
  for (DeviceFactor& factor : factors_) factor.EaseCurve();
}

void DeviceDecider::SmoothCurves(float weight) {
  for (DeviceFactor& factor : factors_) factor.SmoothCurve(weight);
}

std::optional<bool> DeviceDecider::ConstantDecision() const {
  constexpr float kNothing = 1e-6f;
  if (Threshold < kNothing) return true;
  return Threshold >= MAX_THRESHOLD ? std::optional(false) : std::nullopt;
}

bool DeviceDecider::Decide() const {
  float sum = 0;
  return Decide(sum);
}

bool DeviceDecider::Decide(float& sum) const {
  return Weigh(false, sum);
}

bool DeviceDecider::DecideShort() const {
  float sum = 0;
  return Weigh(true, sum);
}

bool DeviceDecider::Weigh(bool stopsEarly, float& sum) const {
  const auto log = [this](const auto&... words) {
    if (Verbose) Tonsole::Log<DeviceDecider>(engine::Format(words...));
  };
  sum = 0;
  if (const auto constant = ConstantDecision()) {
    log(" is disabled. Default decision: {0}", *constant);
    return *constant;
  }
  for (const DeviceFactor& factor : factors_) {
    const float weight = factor.Evaluate();
    sum += weight;
    log("{0} evaluated to weight {1}", factor.ToString(), weight);
    if (stopsEarly && sum >= Threshold) break;
  }
  const bool decision = sum >= Threshold;
  log("FINAL SUM = {0:F2}; (decision = {1})", sum, decision);
  return decision;
}

}  // namespace core
