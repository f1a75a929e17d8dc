#include "core/device/DeviceDimensions.h"

#include "core/Strings.h"
#include "core/device/DeviceSpy.h"
#include "engine/base/Device.h"
#include "engine/picture/Display.h"

namespace core {
namespace {

using engine::Device;
using engine::Display;
using engine::Value;

struct Dimension {
  std::string_view name;
  DeviceDimension value;
  Value (*ask)();
};

template <auto Fact>
Value Ask() {
  return Fact();
}
template <auto Fact>
Value AskNumber() {
  return static_cast<float>(Fact());
}

Value AskNothing() {
  return {};
}

constexpr Dimension kDimensions[] = {
    {"OSVersion", DeviceDimension::OSVersion,
     []() -> Value { return static_cast<float>(DeviceSpy::OSVersion().Major()); }},
    {"TotalRAM", DeviceDimension::TotalRAM, &Ask<&DeviceSpy::TotalRAM>},
    {"AvailRAM", DeviceDimension::AvailRAM, &Ask<&DeviceSpy::AvailableRAM>},
    {"TotalDisk", DeviceDimension::TotalDisk, &AskNothing},
    {"AvailDisk", DeviceDimension::AvailDisk, &AskNothing},
    {"PixelDensity", DeviceDimension::PixelDensity, &Ask<&DeviceSpy::DPI>},
    {"ProcessorNum", DeviceDimension::ProcessorNum,
     []() -> Value { return static_cast<float>(Device::Current().processorCount); }},
    {"ProcessorFreq", DeviceDimension::ProcessorFreq,
     []() -> Value { return static_cast<float>(Device::Current().processorFrequency); }},
    {"Timezone", DeviceDimension::Timezone,
     []() -> Value { return static_cast<float>(DeviceSpy::TimezoneOffset().TotalHours()); }},
    {"Processor", DeviceDimension::Processor, []() -> Value { return Device::Current().processorType; }},
    {"Is64Bit", DeviceDimension::Is64Bit, &Ask<&DeviceSpy::Is64Bit>},
    {"DeviceBrand", DeviceDimension::DeviceBrand, &Ask<&DeviceSpy::Brand>},
    {"DeviceModel", DeviceDimension::DeviceModel, &Ask<&DeviceSpy::Model>},
    {"IsTablet", DeviceDimension::IsTablet, &Ask<&DeviceSpy::IsTablet>},
    {"IsT1Graphics", DeviceDimension::IsT1Graphics, &Ask<&DeviceSpy::IsT1Graphics>},
    {"GPUVendor", DeviceDimension::GPUVendor, []() -> Value { return Display::Current().vendor; }},
    {"GPUModel", DeviceDimension::GPUModel, []() -> Value { return Display::Current().processor; }},
    {"ReportedGeo", DeviceDimension::ReportedGeo, &Ask<&DeviceSpy::CountryISOString>},
    {"ThresholdRAM", DeviceDimension::ThresholdRAM, &Ask<&DeviceSpy::LowRAMThreshold>},
    {"DisplayHz", DeviceDimension::DisplayHz, &AskNumber<&DeviceSpy::ScreenRefreshHz>},
    {"AspectRatio", DeviceDimension::AspectRatio, &Ask<&DeviceSpy::AspectRatio>},
    {"IsBlueStacks", DeviceDimension::IsBlueStacks, &Ask<&DeviceSpy::IsBlueStacks>},
};

const Dimension* Find(DeviceDimension dim) {
  const auto* found = std::ranges::find(kDimensions, dim, &Dimension::value);
  return found == std::end(kDimensions) ? nullptr : found;
}

}  // namespace

Value DeviceDimensions::QueryValue(DeviceDimension dim) {
  const Dimension* known = Find(dim);
  return known ? known->ask() : Value();
}

std::optional<DeviceDimension> DeviceDimensions::TryParse(std::string_view text) {
  const std::string name = Strings::ToLower(std::string(engine::Trim(text)));
  for (const Dimension& dimension : kDimensions) {
    if (Strings::ToLower(std::string(dimension.name)) == name) return dimension.value;
  }
  if (name == "none") return DeviceDimension::None;
  if (name == "continuous") return DeviceDimension::Continuous;
  const auto number = engine::ParseNumber<int32_t>(name);
  return number ? std::optional(static_cast<DeviceDimension>(*number)) : std::nullopt;
}

std::string DeviceDimensions::NameOf(DeviceDimension dim) {
  const Dimension* known = Find(dim);
  return known ? std::string(known->name) : std::to_string(static_cast<int32_t>(dim));
}

}  // namespace core
