#include "game/tables/SledDevicesTable.h"

#include "core/device/DeviceSpy.h"

namespace game {

ColumnList<SledDeviceConfig> SledDeviceConfig::Columns() {
  return {{"RAMMB", &SledDeviceConfig::Ram, kCounts},
          {"CountryEnabled", &SledDeviceConfig::CountryEnabled},
          {"CountryDisabled", &SledDeviceConfig::CountryDisabled},
          {"MinStorageMB",
           [](const std::string& cell, SledDeviceConfig& device) {
             device.MinStorageMB = engine::ParseNumber<int>(cell).value_or(device.MinStorageMB);
           }},
          {"BannerDisableOverride", &SledDeviceConfig::BannerDisableOverride}};
}

bool SledDevicesTable::IsListed(int memory) const {
  const Row device = Find(core::DeviceSpy::Model());
  return device && device->Ram >= memory;
}

bool SledDevicesTable::IsBannerDisableOverride() const {
  const Row device = Find(core::DeviceSpy::Model());
  return device && device->BannerDisableOverride;
}

}  // namespace game
