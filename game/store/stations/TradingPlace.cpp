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

namespace {

template <class Fits>
bool IsPlayerAt(const Fits& fits) {
  const MainPlayerController* player = MainPlayerController::Instance();
  const auto* body = player ? player->Find<engine::Body>() : nullptr;
  if (!body) return false;
  const glm::vec2 foot = engine::OnGround(player->Owner().Position());
  bool isFound = false;
  engine::World::Visit<engine::Area>([&](const engine::Area& area) {
    isFound = isFound || (fits(area.Owner()) && area.GetFootprint().Measure(foot).distance < body->Radius);
  });
  return isFound;
}

// Where a cashier serves, it only lies on the table beside him.
bool IsCashPlace(const engine::SceneObject& place) {
  const auto* till = place.Find<CashRegister>();
  return place.Find<MoneyStack>() || (till && !till->IsCashierSet);
}

}  // namespace

bool IsPlayerTradingBeside(const engine::SceneObject& place) {
  return IsPlayerAt(
      [&](const engine::SceneObject& other) { return &other != &place && IsTradingPlace(other); });
}

bool IsPlayerAtCash() {
  return IsPlayerAt(&IsCashPlace);
}

}  // namespace game
