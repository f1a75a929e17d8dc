#pragma once

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct ItemDeliveryValues {
  using Seconds = const Setting<Table, float, int>;

  static inline Seconds WaitTimeToCarEnter{"WaitTimeToCarEnter", 20, kPauses};
  static inline const Setting<Table, int> MaxCarryingCount{"MaxCarryingCount", 9, Between(1, 100)};
};

// The trucks that bring goods to a store.
class ItemDeliveryConfigTable : public ValueTable<ItemDeliveryConfigTable>,
                                public ItemDeliveryValues<ItemDeliveryConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::ITEM_DELIVERY_CONFIG;
};

}  // namespace game
