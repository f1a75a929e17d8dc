#include "game/progression/upgrades/WorkerUpgrade.h"

namespace game {
namespace {

const engine::Registered<WorkerUpgrade> registeredWorkerUpgrade;

}  // namespace

engine::FieldList<WorkerUpgrade> WorkerUpgrade::Fields() {
  return UpgradeTab::Fields() + engine::NoFields<WorkerUpgrade>();
}

void WorkerUpgrade::OnEnabled() {
  UpgradeTab::OnEnabled();
  CreateWorkersUiItems();
}

}  // namespace game
