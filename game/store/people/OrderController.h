#pragma once

#include <vector>

#include "game/stage/ManagerBase.h"

namespace game {

class Shelf;

// Starts the shelves that stand in a store from the beginning. The cash register sees to it, so this doesn't
// belong among the managers that a store waits for.
class OrderController : public ManagerBase<OrderController> {
 public:
  std::vector<engine::Ref<Shelf>> shelves;

  static engine::FieldList<OrderController> Fields();

  // Those that were started already are left alone.
  void Init() override;
};

}  // namespace game
