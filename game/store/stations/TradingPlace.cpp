#include "game/store/stations/TradingPlace.h"

#include "engine/scene/World.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

bool IsTradingPlace(const engine::SceneObject& place) {
  return place.Find<ResourceProcessor>() || place.Find<ItemArea>() || place.Find<CashRegister>() ||
         place.Find<MoneyStack>() || place.Find<CarDeliveryModelController>();
}

const engine::SceneObject* FindTradingPlaceOfPlayer() {
  const MainPlayerController* player = MainPlayerController::Instance();
  const auto* body = player ? player->Find<engine::Body>() : nullptr;
  if (!body) return nullptr;
  const glm::vec2 foot = engine::OnGround(player->Owner().Position());
  const engine::Area* nearest = nullptr;
  const auto distance = [&](const engine::Area& area) {
    return glm::distance(area.GetFootprint().centre, foot);
  };
  engine::World::Visit<engine::Area>([&](const engine::Area& area) {
    if (nearest && distance(area) >= distance(*nearest)) return;
    const bool isThere = area.GetFootprint().Measure(foot).distance < body->Radius;
    if (isThere && IsTradingPlace(area.Owner())) nearest = &area;
  });
  return nearest ? &nearest->Owner() : nullptr;
}

}  // namespace game
