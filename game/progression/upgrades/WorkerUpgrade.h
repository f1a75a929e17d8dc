#pragma once

#include "game/progression/upgrades/UpgradeTab.h"

namespace game {

// The tab for workers. Their rows are made by the panel itself, so that it only remembers to be ready.
// Nothing in the game uses it yet.
class WorkerUpgrade : public UpgradeTab {
 public:
  static engine::FieldList<WorkerUpgrade> Fields();

  void CreateWorkersUiItems() { workerItemsCreated = true; }

  void OnEnabled() override;

 private:
  bool workerItemsCreated = false;
};

}  // namespace game
