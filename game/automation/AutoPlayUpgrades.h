#pragma once

#include <limits>
#include <memory>
#include <string>

#include "engine/scene/FrameTask.h"
#include "game/terms/UpgradeCategory.h"

namespace game {

struct MapUpgradeConfigData;

// Buys upgrades for the bot as a player would: in their panel, the cheapest first.
class AutoPlayUpgrades {
 public:
  void SetCheapestUpgrade();
  bool CanAffordCheapest() const;
  // In the panel that is open, until no more than that can be paid; then it closes the panel.
  engine::FrameTask BuyUpgrades(bool onlyFree);

 private:
  // One that is sold in a row of the node's table, or the next level of what has a track of its own.
  struct Upgrade {
    int price = std::numeric_limits<int>::max();  // below 0 it is a video
    UpgradeCategory category{};
    std::shared_ptr<MapUpgradeConfigData> row;
    bool isSpeed = false;
    std::string track;
  };

  void Consider(Upgrade upgrade);
  void ConsiderNode(const std::shared_ptr<MapUpgradeConfigData>& row);
  void ConsiderOffice();
  void ConsiderLevelTracks();
  // False while the panel has no row for it.
  bool PressCheapest() const;

  Upgrade cheapestUpgrade;
};

}  // namespace game
