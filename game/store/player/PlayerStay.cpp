#include "game/store/player/PlayerStay.h"

#include <utility>

#include "engine/walk/Area.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/TradingPlace.h"
#include "game/wallet/Wallet.h"

namespace game {

double PlayerStay::SecondsAt(const engine::SceneObject& thing) {
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!player || player->Stay().hasPaid_) return 0;
  const engine::SceneObject* other = FindTradingPlaceOfPlayer();
  const auto distance = [player](const engine::SceneObject& place) {
    return glm::distance(player->Owner().Position(), engine::Area::PlaceFor(place));
  };
  const bool isForOther =
      other && other != &thing && !thing.IsBelow(*other) && distance(*other) <= distance(thing);
  return isForOther ? 0 : engine::Time::Now() - player->Stay().since_;
}

bool PlayerStay::HasSteppedSince(double time) {
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && (player->isAIEnable || player->Stay().lastStep_ > time);
}

void PlayerStay::Update() {
  constexpr float kStep = 0.7f;
  const double now = engine::Time::Now();
  const int money = Wallet::OfStore().Amount();
  const int before = std::exchange(money_, money);
  if (glm::distance(place_, player_.Owner().Position()) > kStep) {
    place_ = player_.Owner().Position();
    lastStep_ = since_ = now;
    hasPaid_ = false;
  }
  hasPaid_ |= money < before;
  const bool isBusy = Occupation::IsAny() || GameJoystick::IsTakenFromPlayer();
  if (money > before || isBusy) since_ = now;
}

}  // namespace game
