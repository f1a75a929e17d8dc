#pragma once

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct ItemDeliveryValues {
  static inline const Setting<Table, float, int> WaitTimeToCarEnter{"WaitTimeToCarEnter", 20};  // seconds
  static inline const Setting<Table, int> MaxCarryingCount{"MaxCarryingCount", 9};
};

// The trucks that bring goods to a store.
class ItemDeliveryConfigTable : public ValueTable<ItemDeliveryConfigTable>,
                                public ItemDeliveryValues<ItemDeliveryConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::ITEM_DELIVERY_CONFIG;
};

}  // namespace game
