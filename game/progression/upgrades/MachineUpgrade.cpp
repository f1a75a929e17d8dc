/*
 * Registers the machine tab and adds its data asset to the fields of the common tab.
 */
#include "game/progression/upgrades/MachineUpgrade.h"

namespace game {
namespace {

const engine::Registered<MachineUpgrade> registeredMachineUpgrade;

}  // namespace

engine::FieldList<MachineUpgrade> MachineUpgrade::Fields() {
  return UpgradeTab::Fields() + engine::Fields<&MachineUpgrade::_machineUpgradeData>();
}

}  // namespace game
