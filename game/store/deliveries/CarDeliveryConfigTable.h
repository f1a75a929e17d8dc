#pragma once

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct CarDeliveryValues {
  using Int = const Setting<Table, int>;
  using Seconds = const Setting<Table, float>;

  // ---- what one order asks for
  static inline Int MinItemTypes{"MinItemTypes", 1, Between(1, 100)};
  static inline Int MaxItemTypes{"MaxItemTypes", 4, Between(1, 100)};
  static inline Int MinItemsForOneNeed{"MinItemsForOneNeed", 3, Between(1, 100)};
  static inline Int MinNumTotalItems{"MinNumTotalItems", 10, Between(1, 100)};
  static inline Int MaxNumTotalItems{"MaxNumTotalItems", 12, Between(1, 100)};

  // ---- the same where several trucks come
  static inline Int MaxTruckNum{"MaxTruckNum", 3, Between(0, 100)};
  static inline Int ItemTypeNum{"ItemTypeNum", 3, Between(1, 100)};
  static inline Int MinSingleItemNum{"MinSingleItemNum", 2, Between(1, 100)};
  static inline Int MaxSingleItemNum{"MaxSingleItemNum", 4, Between(1, 100)};

  static inline Seconds WaitTimeToCarEnter{"WaitTimeToCarEnter", 300, kCounts};
  static inline Seconds WaitTimeToCarExit{"WaitTimeToCarExit", 180, kCounts};
  static inline Seconds EventCameraStayTime{"EventCameraStayTime", 1.5f, Between(0, 10)};
};

// Customers who order by car.
class CarDeliveryConfigTable : public ValueTable<CarDeliveryConfigTable>,
                               public CarDeliveryValues<CarDeliveryConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::CAR_DELIVERY_CONFIG;

  // The node that brings cars to a store, as it was when first asked for; stores without one get none.
  static const engine::OrderedMap<MapName, std::string>& UnlockNodeKeys();

 private:
  std::optional<engine::OrderedMap<MapName, std::string>> unlockNodeKeys_;
};

}  // namespace game
