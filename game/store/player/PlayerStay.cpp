#include "game/store/player/PlayerStay.h"

#include <algorithm>
#include <utility>

#include "engine/walk/Area.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/TradingPlace.h"
#include "game/wallet/Wallet.h"

namespace game {

double PlayerStay::SecondsAt(const engine::SceneObject& thing) {
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!player) return 0;
  const engine::SceneObject* other = player->Stay().at_.Get();
  const auto distance = [player](const engine::SceneObject& place) {
    return glm::distance(player->Owner().Position(), engine::Area::PlaceFor(place));
  };
  // At two places to trade he is only at one, also while he steps from it to the other.
  const bool isNearer = other && (IsTradingPlace(thing) || distance(*other) <= distance(thing));
  const bool isForOther = isNearer && other != &thing && !thing.IsBelow(*other);
  return isForOther ? 0 : engine::Time::Now() - player->Stay().since_;
}

bool PlayerStay::IsForCash() {
  const MainPlayerController* player = MainPlayerController::Instance();
  const engine::SceneObject* place = player ? player->Stay().at_.Get() : nullptr;
  return place && (place->Find<MoneyStack>() || place->Find<CashRegister>());
}

bool PlayerStay::HasSteppedSince(double time) {
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && (player->isAIEnable || player->Stay().lastStep_ > time);
}

void PlayerStay::Update() {
  constexpr float kStep = 0.7f;
  constexpr double kSecondsToLook = 3;  // at what he has paid for
  const double now = engine::Time::Now();
  const int money = Wallet::OfStore().Amount();
  const int before = std::exchange(money_, money);
  const engine::SceneObject* last = std::exchange(at_, FindTradingPlaceOfPlayer()).Get();
  if (at_.Get() != last) since_ = std::max(since_, now);
  if (glm::distance(place_, player_.Owner().Position()) > kStep) {
    place_ = player_.Owner().Position();
    lastStep_ = since_ = now;
  }
  const bool isBusy = Occupation::IsAny() || GameJoystick::IsTakenFromPlayer();
  if (money > before || isBusy) since_ = std::max(since_, now);
  if (money < before) since_ = now + kSecondsToLook;
}

}  // namespace game
