#pragma once

#include <limits>

#include "game/tables/KeyedTable.h"

namespace game {

struct SledDeviceConfig {
  std::string Model;
  int Ram = 3072;  // MB that a weak one of this model has at most
  std::string CountryEnabled;
  std::string CountryDisabled;
  int MinStorageMB = std::numeric_limits<int>::max();
  bool BannerDisableOverride = false;

  static ColumnList<SledDeviceConfig> Columns();
  void OnRead(const std::string& key, int) { Model = key; }
};

// The models that count as weak whatever they say of themselves.
class SledDevicesTable : public KeyedTable<SledDevicesTable, SledDeviceConfig, &SledDeviceConfig::Model> {
 public:
  static constexpr std::string_view NAME = FlightTable::SLED_DEVICES_LIST;
  static constexpr bool MAY_BE_MISSING = true;

  const std::vector<Row>& GetSledDevicesList() const { return DataList(); }
  // Whether this device shows no banners.
  bool IsBannerDisableOverride() const;
};

}  // namespace game
