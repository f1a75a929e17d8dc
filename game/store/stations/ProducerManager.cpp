/*
 * Lists the stations that have goods to pick, and the goods that customers on foot or in cars may
 * ask for. A station's isAvailableForPick makes repeated calls to add or remove it harmless. The
 * lists of goods grow without duplicates until Clear, and certain lengths post an event.
 */
#include "game/store/stations/ProducerManager.h"

#include <algorithm>

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/terms/ResourceType.h"

namespace game {

using framework::EventCenter;

namespace {

constexpr int kNone = -1;
constexpr int kMoney = static_cast<int>(ResourceType::Money);
constexpr int kSugarcane = static_cast<int>(ResourceType::Sugarcane);

bool IsForCustomers(int itemId) {
  return itemId != kNone && itemId != kMoney && itemId != kSugarcane;
}

// False when it was there.
bool AddNew(std::vector<int>& itemIds, int itemId) {
  if (!IsForCustomers(itemId) || std::ranges::find(itemIds, itemId) != itemIds.end()) return false;
  itemIds.push_back(itemId);
  return true;
}

}  // namespace

void ProducerManager::AddAvailable(ResourceProcessor& processor) {
  const int itemId = processor.ProduceItemId;
  // Sugarcane may be listed here, though IsForCustomers keeps it from the customers' lists.
  if (processor.isAvailableForPick || itemId == kNone || itemId == kMoney) return;
  dataMap[itemId].push_back(&processor);
  processor.isAvailableForPick = true;
}

void ProducerManager::RemoveAvailable(ResourceProcessor& processor) {
  // The flag falls even if the search below fails, so the error is logged once. The search goes by
  // the present ProduceItemId, which mustn't change while the station is listed.
  if (!std::exchange(processor.isAvailableForPick, false)) return;
  if (Remove(processor.ProduceItemId, processor)) return;
  framework::BvDebug::LogErrorFormat(
      "ProducerManager", "Remove: Can't find the resource type: name={0},processor.ProduceResourceType={1}",
      processor.Owner().Name, processor.ProduceItemId);
}

void ProducerManager::AddUnlockType(int itemId) {
  if (!AddNew(availableResources, itemId)) return;
  if (availableResources.size() == 1) EventCenter::PostEvent<OnFirstTypeUnlock>();
  // AddNew adds one good at a time, so the length is 4 only once before Clear; refused goods
  // return earlier.
  if (availableResources.size() == 4) EventCenter::PostEvent<OnMeetCustomerBoostRequirement>();
}

void ProducerManager::AddDrivingType(int itemId) {
  if (!AddNew(drivingAvailableResources, itemId)) return;
  if (drivingAvailableResources.size() == 1) EventCenter::PostEvent<OnFirstDrivingTypeUnlock>();
}

void ProducerManager::Clear() {
  dataMap.clear();
  availableResources.clear();
  drivingAvailableResources.clear();
}

}  // namespace game
