#include "game/boosts/BusyGround.h"

#include "engine/scene/World.h"
#include "engine/walk/Area.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/stations/AccessPanel.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

// Areas of doors, pets and the like only notice who is there.
bool IsBusyGround(const engine::SceneObject& place) {
  if (const auto* pad = place.Find<UnlockPlot>()) return !pad->IsPurchased;
  return place.Find<ResourceProcessor>() || place.Find<ItemArea>() || place.Find<CashRegister>() ||
         place.Find<MoneyStack>() || place.Find<CarDeliveryModelController>() ||
         place.FindBelow<AccessPanel>();
}

const engine::SceneObject* FindBusyGround(const glm::vec3& place, float reach) {
  const engine::SceneObject* found = nullptr;
  engine::World::Visit<engine::Area>([&](const engine::Area& area) {
    const bool isNear = !found && area.GetFootprint().Measure(engine::OnGround(place)).distance < reach;
    if (isNear && IsBusyGround(area.Owner())) found = &area.Owner();
  });
  return found;
}

}  // namespace game
