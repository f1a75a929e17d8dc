#pragma once

#include "engine/scene/DataAsset.h"
#include "game/progression/upgrades/UpgradeTab.h"

namespace game {

// The tab for machines, with the steps in which they get better. Nothing in the game uses it yet.
class MachineUpgrade : public UpgradeTab {
 public:
  engine::AssetRef<engine::DataAsset> _machineUpgradeData;

  static engine::FieldList<MachineUpgrade> Fields();
};

}  // namespace game
