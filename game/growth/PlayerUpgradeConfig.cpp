#include "game/growth/PlayerUpgradeConfig.h"

#include "game/growth/GrowthEvents.h"

namespace game {

void PlayerUpgradeConfig::OnParsed() {
  playerStackUpgradeData_ = std::make_shared<MapUpgradeConfigData>();
  playerStackUpgradeData_->nameKey = "Upgrade_Player";
  for (const Row& level : DataList()) {
    if (!playerStackUpgradeData_->stackValues.empty()) {
      playerStackUpgradeData_->stackRequires.push_back(level->StackRequire);
    }
    playerStackUpgradeData_->stackValues.push_back(level->StackValue);
  }
  if (std::exchange(isInit_, true)) return;
  framework::EventCenter::PostEvent<OnPlayerUpgradeConfigInitEvent>();
}

void PlayerUpgradeConfig::OnFlightUpdate() {
  isInit_ = false;
  Parse();
  framework::EventCenter::PostEvent<UpdateStackEvent>();
}

}  // namespace game
