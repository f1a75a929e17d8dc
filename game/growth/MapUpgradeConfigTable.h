#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/base/OrderedMap.h"
#include "game/growth/MapUpgradeConfigData.h"
#include "game/tables/ConfigTable.h"

namespace game {

enum class MapName : int;

// The levels that can be bought where the player is, in a store or in a live event. Posts
// OnMapUpgradeConfigInitEvent whenever it was read. An update waits until the scene is left, since the nodes
// that stand there have been counted.
class MapUpgradeConfigTable : public ConfigTable<MapUpgradeConfigTable> {
 public:
  using Row = std::shared_ptr<MapUpgradeConfigData>;

  void Parse() override;
  void Parse(MapName map);
  // Nothing changes unless a live event is running.
  void ParseLiveEventData();

  bool IsInit() const { return isInit_; }
  const std::vector<Row>& DataList() const { return dataList_; }
  // None when the node has no levels.
  Row TryGetData(const std::string& nodeKey) const;
  // Those of another store. None when it has no such table.
  static std::optional<std::vector<Row>> GetUpgradeConfigDataList(MapName map);

  // ---- steps, in the whole store
  int TotalUpgradeNum() const { return totalUpgradeNum_; }
  int UpgradedNum() const { return upgradedNum_; }
  void AddUpgraded() { ++upgradedNum_; }

  // ---- how many workers, animals and machines that the player owns can get better
  bool IsUpgradeAvailable(UpgradeCategory category) const;
  // And how many steps they have left together.
  int UpgradesLeft(UpgradeCategory category) const;
  void AddUpgradeAvailable(const std::string& nodeKey);
  void RemoveUpgradeAvailable(UpgradeCategory category);

 protected:
  void OnFlightUpdate() override {}

 private:
  void Read(const std::string& tableName, MapName map);
  void Add(const Row& row);

  bool isInit_ = false;
  std::vector<Row> dataList_;
  engine::OrderedMap<std::string, Row> dataMap_;
  int totalUpgradeNum_ = 0;
  int upgradedNum_ = 0;
  std::map<UpgradeCategory, int> upgradeAvailableCount_;
};

}  // namespace game
