#pragma once

#include <optional>

#include "game/tables/RowTable.h"
#include "game/terms/HRWorkerType.h"

namespace game {

class HRWorkerController;
enum class MapName : int;

// Somebody whom a store can hire. Hiring unlocks the worker's node.
class HRWorkerData {
 public:
  static ColumnList<HRWorkerData> Columns();
  void OnRead(const std::string&, int);

  const std::string& ID() const { return id_; }
  MapName Map() const { return static_cast<MapName>(store_ - 1); }
  const std::string& NameKey() const { return nameKey_; }
  std::string GetLocalizeName() const;
  HRWorkerType AppearanceType() const { return appearanceType_; }

  // ---- hiring
  int UnlockPrice() const { return unlockPrice_; }
  int UnlockGemPrice() const { return unlockGemPrice_; }
  int UnlockPrestigeCondition() const { return unlockPrestigeCondition_; }  // the store's level
  // What has to be bought before he can be hired; none when nothing has.
  std::optional<std::string> MissingNode() const;
  bool canUnlock() const;
  bool IsUnlocked() const;
  bool IsUnlockedOnMap(MapName targetMap) const { return targetMap == Map() && IsUnlocked(); }

  // ---- levels: every odd one a larger stack, every even one more speed
  const std::vector<int>& UpgradePrice() const { return upgradePrice_; }
  int GetGemUpgradePrice() const;
  int TotalLevel() const { return static_cast<int>(upgradePrice_.size()); }
  int CurrentLevel() const;
  bool isMaxLevel() const { return CurrentLevel() >= TotalLevel(); }
  int StackLevel() const { return (CurrentLevel() + 1) / 2; }
  int SpeedLevel() const { return CurrentLevel() / 2; }

  // ---- the worker in the store, whom each row for him knows
  HRWorkerController* WorkerInGame() const;
  bool IsSpawning() const;
  void BeginSpawn();
  void CancelSpawn();
  void SetMapWorker(engine::Ref<HRWorkerController> worker);
  void RemoveMapWorker() { SetMapWorker({}); }

 private:
  int store_ = 1;
  int key_ = 0;
  std::string id_;
  std::string nameKey_ = "Worker";
  int unlockPrice_ = 30;
  int unlockGemPrice_ = 3;
  std::vector<int> upgradePrice_;
  HRWorkerType appearanceType_ = HRWorkerType::A;
  int unlockPrestigeCondition_ = 0;
  std::string requireNode_;
};

// The workers that stores can hire.
class HRWorkerConfig : public RowTable<HRWorkerConfig, HRWorkerData> {
 public:
  static constexpr std::string_view NAME = FlightTable::HRWorkerConfig;

  const std::vector<Row>& AllWorkerData() const { return DataList(); }
  // Those of each store that has any.
  const engine::OrderedMap<MapName, std::vector<Row>>& WorkerDataMap() const { return workerDataMap_; }

 protected:
  void Clear() override;
  void Add(Row row) override;
  void OnParsed() override;

 private:
  engine::OrderedMap<MapName, std::vector<Row>> workerDataMap_;
};

}  // namespace game
