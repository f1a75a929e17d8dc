#pragma once

#include <cstdint>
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
  // A new store earns nothing yet: what it begins with is for its first pads.
  void OnEnterStore();
  void OnEarned(int money);
  void OnGotThing();  // a pad
  // All the time: the button is at hand wherever he goes and whatever he carries.
  engine::FrameTask LookingForUpgrades();
  // In the panel that is open, one after another; then it closes the panel.
  engine::FrameTask BuyUpgrades();

 private:
  // One that is sold in a row of the node's table, or the next level of what has a track of its own.
  struct Upgrade {
    int price = std::numeric_limits<int>::max();  // below 0 it is a video
    UpgradeCategory category{};
    std::shared_ptr<MapUpgradeConfigData> row;
    bool isSpeed = false;
    std::string track;
    bool isHiring = false;

    // Two more hands are worth twice the price of anything else.
    int Weight() const { return isHiring ? price / 2 : price; }
  };

  // Opens the panel when it has something worth its price, and waits until it is closed.
  engine::FrameTask AutoUnlockUpgrade();
  void SetCheapestUpgrade();
  void Consider(Upgrade upgrade);
  void ConsiderNode(const std::shared_ptr<MapUpgradeConfigData>& row);
  void ConsiderOffice();
  void ConsiderLevelTracks();
  bool IsCheapestWorthwhile() const;
  bool IsCheapestWanted() const;
  bool IsWorthWaiting(int missing) const;
  bool IsNewHere() const;
  bool IsBeginning() const;
  int64_t Budget() const;
  // False while the panel has no row for it.
  bool PressCheapest() const;

  Upgrade cheapestUpgrade;
  int64_t earned_ = 0;  // of which a part is for upgrades
  double arrival_ = 0;
  double lastNews_ = 0;   // a pad, or an upgrade
  double lastThing_ = 0;  // a pad
};

}  // namespace game
