#pragma once

#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

namespace game {

enum class MachineType { Blender = 0, BreadOven = 1, WheatMill = 2 };
enum class EconomyType { Money = 0, Ads = 1, Free = 2 };

struct MachineUpgradeDetail {
  int UpgradeNumber = 0;
  EconomyType UpgradeEconomyRequireType{};
  int UpgradePriceAmount = 0;  // in money
  float UpgradeValue = 0;

  static engine::FieldList<MachineUpgradeDetail> Fields();
};

struct MachineUpgradeValues {
  std::vector<MachineUpgradeDetail> SpeedMachineUpgradeDetails;
  std::vector<MachineUpgradeDetail> CapacityMachineUpgradeDetails;

  static engine::FieldList<MachineUpgradeValues> Fields();
};

struct MachineUpgradeConfig {
  game::MachineType MachineType{};
  std::string UpgradeLevelPlayerPrefName;  // the key under which its level would be saved
  game::MachineUpgradeValues MachineUpgradeValues;

  static engine::FieldList<MachineUpgradeConfig> Fields();
};

// The steps in which machines get better, as an asset of the content. Stores sell what the tables list.
// Nothing in the game uses it yet.
class MachineUpgradeData : public engine::DataAsset {
 public:
  std::vector<MachineUpgradeConfig> MachineUpgradeConfigs;

  static engine::FieldList<MachineUpgradeData> Fields();
};

}  // namespace game
