/*
 * Describes to the engine how the machine steps are laid out in an asset. The asset holds a list
 * of configs, each config one set of values, and each set two lists of steps, for speed and
 * capacity. Only the asset is registered; the rest are parts of it.
 */
#include "game/progression/upgrades/MachineUpgradeData.h"

namespace game {
namespace {

const engine::RegisteredAsset<MachineUpgradeData> registeredMachineUpgradeData;

}  // namespace

engine::FieldList<MachineUpgradeDetail> MachineUpgradeDetail::Fields() {
  using D = MachineUpgradeDetail;
  return engine::Fields<&D::UpgradeNumber, &D::UpgradeEconomyRequireType, &D::UpgradePriceAmount,
                        &D::UpgradeValue>();
}

engine::FieldList<MachineUpgradeValues> MachineUpgradeValues::Fields() {
  return engine::Fields<&MachineUpgradeValues::SpeedMachineUpgradeDetails,
                        &MachineUpgradeValues::CapacityMachineUpgradeDetails>();
}

engine::FieldList<MachineUpgradeConfig> MachineUpgradeConfig::Fields() {
  using C = MachineUpgradeConfig;
  // MachineType and MachineUpgradeValues mean the members here, not the types of the same names.
  return engine::Fields<&C::MachineType, &C::UpgradeLevelPlayerPrefName, &C::MachineUpgradeValues>();
}

engine::FieldList<MachineUpgradeData> MachineUpgradeData::Fields() {
  return engine::Fields<&MachineUpgradeData::MachineUpgradeConfigs>();
}

}  // namespace game
