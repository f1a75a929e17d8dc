#pragma once

#include "game/growth/MapUpgradeConfigData.h"
#include "game/tables/RowTable.h"

namespace game {

struct PlayerUpgradeLevel {
  int StackValue = 3;
  int StackRequire = 0;  // what it costs to get there; below 0 a video

  static ColumnList<PlayerUpgradeLevel> Columns() {
    return {{"stack_value", &PlayerUpgradeLevel::StackValue, kStackValues},
            {"stack_require", &PlayerUpgradeLevel::StackRequire, AtLeast(-2)}};
  }
};

// How much the player can carry, level by level from 0 on.
class PlayerUpgradeConfig : public RowTable<PlayerUpgradeConfig, PlayerUpgradeLevel> {
 public:
  static constexpr std::string_view NAME = FlightTable::PLAYER_UPGRADE_CONFIG;
  static constexpr RowKeys KEYS = RowKeys::From0;

  bool IsInit() const { return isInit_; }
  const std::shared_ptr<MapUpgradeConfigData>& PlayerUpgradeConfigData() const {
    return playerStackUpgradeData_;
  }
  int GetStackValue(int level) const { return playerStackUpgradeData_->GetStackValue(level); }

 protected:
  void OnParsed() override;
  void OnFlightUpdate() override;

 private:
  bool isInit_ = false;
  std::shared_ptr<MapUpgradeConfigData> playerStackUpgradeData_ = std::make_shared<MapUpgradeConfigData>();
};

}  // namespace game
