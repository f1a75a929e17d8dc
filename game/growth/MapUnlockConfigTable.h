#pragma once

#include <optional>

#include "game/tables/Columns.h"
#include "game/tables/ConfigTable.h"
#include "game/terms/BuyObjectType.h"
#include "game/terms/MapName.h"
#include "game/terms/NodeUnlockMethod.h"
#include "game/terms/WorkerType.h"

namespace game {

// A node of a store's graph: something to buy, once the nodes that it requires are bought.
struct MapUnlockConfigData {
  std::string NodeKey = "-";
  BuyObjectType BuyItemType = BuyObjectType::INVALID;
  std::string ItemName;
  game::WorkerType WorkerType = game::WorkerType::Shelver;
  bool IsRoot = false;  // the table says that it requires nothing
  std::vector<std::string> RequiredNodeList;
  std::vector<std::string> NextNodeList;  // the nodes that require this one
  bool IsNextRequiredNode = false;        // lies on the way that the player is shown
  bool PanCameraOnRevealNode = false;

  game::NodeUnlockMethod NodeUnlockMethod = game::NodeUnlockMethod::Invalid;
  int BasePrice = 1;
  int RvRequiredNum = 0;  // videos to watch

  MapName mapParsed = MapName::None;

  static ColumnList<MapUnlockConfigData> Columns();

  // In the player's language. Things of a kind may be numbered, which nobody needs to see.
  std::string DisplayName() const;

  // Higher in a store that was built anew.
  int Price() const;
  bool CheckAllRequirements() const;
  bool CheckRequirement(const std::string& key) const;
};

// The graph that is played, of a store or of a live event, and where its nodes stand in the scene.
class MapUnlockConfigTable : public ConfigTable<MapUnlockConfigTable> {
 public:
  using Row = std::shared_ptr<MapUnlockConfigData>;

  void Parse() override;
  void Parse(MapName map);
  // Nothing changes unless a live event is running.
  void ParseLiveEvent();

  // In the order of the table; of rows with the same key the first one is found.
  const std::vector<Row>& DataList() const { return dataList_; }
  Row TryGetUnlockConfigData(const std::string& key) const;
  // Empty when the graph has none.
  const std::string& RootKey() const { return rootKey_; }
  // Those of another store, which are not linked. None when it has no graph, which the game can live with.
  static std::optional<std::vector<Row>> GetUnlockConfigDataList(MapName map);

 protected:
  void OnFlightUpdate() override;

 private:
  void Read(const std::string& tableName, MapName map);
  void Link();

  std::string tableName_;
  MapName map_ = MapName::None;
  std::vector<Row> dataList_;
  engine::OrderedMap<std::string, Row> unlockConfigDataRegistry_;
  std::string rootKey_;
};

}  // namespace game
