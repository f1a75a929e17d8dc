#include "game/store/deliveries/ItemDeliveryManager.h"

#include <algorithm>

namespace game {
namespace {

const engine::Registered<ItemDeliveryManager> registeredItemDeliveryManager;

}  // namespace

const CarPositionDetails* ItemDeliveryManager::GetCarPositionDetails(int itemId) const {
  const auto found = std::ranges::find(carPositionDetailsList, itemId, &CarPositionDetails::ProduceTypeId);
  return found == carPositionDetailsList.end() ? nullptr : &*found;
}

}  // namespace game
