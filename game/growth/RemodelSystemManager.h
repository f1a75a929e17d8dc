#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "framework/Singleton.h"
#include "game/tables/Constant.h"

namespace game {

enum class MapName : int;

// Stores that are complete can be built anew, a level higher: then every node has to be bought once more, and
// buildings may take their time. As long as too few stores are complete nothing of this counts.
class RemodelSystemManager : public framework::Singleton<RemodelSystemManager> {
 public:
  // Looks anew whether the player may remodel. In between the answer stays.
  void UpdateStatus();
  bool IsEnableRemodelSystem() const { return isEnableRemodelSystem; }
  bool IsRemodelUnlock() const { return isRemodelUnlock; }
  int StoreCompletedNum() const { return storeCompletedNum; }
  bool IsEnableAndUnlockRemodel() const { return isEnableRemodelSystem && isRemodelUnlock; }

  // ---- stores; their level is 0 until they are built anew
  static constexpr int kHighestLevel = static_cast<int>(Constant::STORE_REMODEL_MAX_LEVEL);
  int GetStoreLevel(MapName map) const;
  int GetCurrentStoreLevel() const;
  bool IsStoreRemodel(MapName map) const { return IsEnableAndUnlockRemodel() && GetStoreLevel(map) > 0; }
  bool IsCurrentStoreRemodel() const;
  // Whoever offers it has seen to it that the store is complete and not at its highest level.
  void IncrementStoreLevel(MapName map);
  // Of the upgrades that older versions kept for stores that are built anew.
  void ResetUpgrades(MapName map);

  // ---- nodes, by their keys; the level is that of the store when they were last bought
  int GetUnlockNodeLevel(const std::string& key) const;
  void CheckIfIncrementUnlockNodeLevel(const std::string& key);
  // For one that is new to the player: it belongs to the store as it is now.
  void MatchUnlockNodeLevel(const std::string& key);
  // Whether a node that the player owns stands in the store as it is now.
  bool IsUnlocked(MapName map, const std::string& key) const;
  bool IsUnlockedInCurrentStoreLevel(const std::string& key) const;

  // ---- buildings that take their time, by the backend's clock
  bool IsContructingNode(const std::string& key) const;
  // The greatest date while nobody knows, for want of that clock.
  engine::DateTime GetContructingNodeEndTime(const std::string& key) const;
  void SetContructingNodeEndTime(const std::string& key, engine::DateTime end);
  void RemoveContructingNodeEndTime(const std::string& key);

 private:
  bool isEnableRemodelSystem = false;
  bool isRemodelUnlock = false;
  int storeCompletedNum = 0;
};

}  // namespace game
