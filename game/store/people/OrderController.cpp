/*
 * Starts the listed shelves whose goods no active shelf offers yet.
 */
#include "game/store/people/OrderController.h"

#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

const engine::Registered<OrderController> registeredOrderController;

}  // namespace

engine::FieldList<OrderController> OrderController::Fields() {
  return ManagerBase::Fields() + engine::Fields<&OrderController::shelves>();
}

void OrderController::Init() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  for (const engine::Ref<Shelf>& shelf : shelves) {
    // The question is asked by item, not by shelf, so another active shelf with the same goods
    // also keeps this one from being started.
    if (shelf && stations && !stations->GetActiveShelf(shelf->ProduceItemId)) shelf->Init();
  }
}

}  // namespace game
