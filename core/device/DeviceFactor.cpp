#include "core/device/DeviceFactor.h"

#include "core/Parsing.h"

namespace core {
namespace {

// "16:9" and "9:16" are the same screen.
std::optional<float> ParseRatio(std::string_view text) {
  const size_t colon = text.find(':');
  if (colon == std::string_view::npos || colon == 0) return std::nullopt;
  const auto width = engine::ParseNumber<float>(text.substr(0, colon));
  const auto height = engine::ParseNumber<float>(text.substr(colon + 1));
  if (!width || !height || std::min(*width, *height) <= 0) return std::nullopt;
  return std::max(*width, *height) / std::min(*width, *height);
}

std::optional<float> ParseQuantity(DeviceDimension dimension, std::string_view text) {
  if (dimension == DeviceDimension::Timezone) {
    if (const auto hours = Parsing::TryParseTimezoneOffset(text)) return hours;
  }
  if (dimension == DeviceDimension::AspectRatio) {
    if (const auto ratio = ParseRatio(text)) return ratio;
  }
  return DeviceDimensions::IsContinuous(dimension) ? engine::ParseNumber<float>(text) : std::nullopt;
}

}  // namespace

DeviceFactor& DeviceFactor::Key(float key, float weight) {
  curve_.Add({key, weight});
  return *this;
}

DeviceFactor& DeviceFactor::Key(std::string_view key, float weight) {
  if (const auto quantity = ParseQuantity(dimension_, key)) return Key(*quantity, weight);
  discrete_.OverMap(std::string(key), weight);
  return *this;
}

DeviceFactor& DeviceFactor::Merge(const DeviceFactor& other) {
  if (&other == this) return *this;
  for (const engine::Curve::Key& key : other.curve_.Keys()) curve_.Add(key);
  for (const auto [key, weight] : other.discrete_) discrete_.OverMap(key, discrete_[key] + weight);
  return *this;
}

DeviceFactor& DeviceFactor::EaseCurve() {
  curve_.Flatten();
  return *this;
}

DeviceFactor& DeviceFactor::SmoothCurve(float weight) {
  curve_.Smooth(weight);
  return *this;
}

float DeviceFactor::Evaluate() const {
  float quantity = 0;
  std::string text;
  const bool isQuantity = DeviceDimensions::TryQueryValue(dimension_, quantity, text);
  return isQuantity ? curve_.At(quantity) : discrete_[text];
}

std::string DeviceFactor::ToString() const {
  return engine::Format("\"{0}\" ({1})", DeviceDimensions::NameOf(dimension_),
                        DeviceDimensions::QueryValue(dimension_));
}

}  // namespace core
