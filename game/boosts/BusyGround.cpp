/*
 * Answers whether a place is already used for something, by measuring against the areas and queue
 * spots in the world. The same search also answers OnWayLaidEvent, so that nothing is laid where
 * the player has business.
 */
#include "game/boosts/BusyGround.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/walk/Area.h"
#include "framework/EventCenter.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/StoreEvents.h"
#include "game/store/stations/AccessPanel.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/TradingPlace.h"

namespace game {

// Areas of doors, pets and the like only notice who is there.
bool IsBusyGround(const engine::SceneObject& place) {
  // The plot alone decides here: once purchased it is free ground, whatever else the object has.
  if (const auto* pad = place.Find<UnlockPlot>()) return !pad->IsPurchased;
  return IsTradingPlace(place) || place.FindBelow<AccessPanel>();
}

// Gives the first match of the visit, not the nearest. The visit can't be broken off, so later
// areas are skipped by the check of `found`.
const engine::SceneObject* FindBusyGround(const glm::vec3& place, float reach) {
  const engine::SceneObject* found = nullptr;
  engine::World::Visit<engine::Area>([&](const engine::Area& area) {
    const bool isNear = !found && area.GetFootprint().Measure(engine::OnGround(place)).distance < reach;
    if (isNear && IsBusyGround(area.Owner())) found = &area.Owner();
  });
  return found;
}

namespace {

void KeepWayFree(OnWayLaidEvent& event) {
  constexpr float kArrow = 1.2f;  // half of what lies there
  // Adds to the answer, so a place that another listener has taken stays taken.
  event.IsTaken |= FindBusyGround(event.Place, kArrow) != nullptr;
}
const framework::Hears<OnWayLaidEvent, &KeepWayFree> keepsWayFree;

}  // namespace

bool IsInQueue(const glm::vec3& place, float reach) {
  bool isFound = false;
  engine::World::Visit<CustomerPoint>([&](const CustomerPoint& queue) {
    // Spots count whether or not a customer stands there now.
    isFound |= std::ranges::any_of(queue.customerPointDetails, [&](const CustomerPointDetails& spot) {
      return glm::distance(engine::OnGround(spot.Position()), engine::OnGround(place)) < reach;
    });
  });
  return isFound;
}

}  // namespace game
