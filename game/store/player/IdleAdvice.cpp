#include "game/store/player/IdleAdvice.h"

#include <utility>

#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/store/StoreEvents.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StoreNeeds.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/TradingPlace.h"
#include "game/wallet/Wallet.h"

namespace game {

engine::FrameTask IdleAdvice::Watch() {
  constexpr float kSecondsBetweenLooks = 0.5f;
  constexpr float kIdleSeconds = 3;
  constexpr float kSecondsBetweenCalls = 2;  // while it still hops, so that he sees it whenever he comes near
  float idleSeconds = 0;
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const bool isBusy = player_.isAIEnable || GameJoystick::AutoplayLockMovementConditon();
    const ProcessorsManager* stations = ProcessorsManager::Instance();
    if (HasNews() || (stations && IsPlayerServing(*stations))) {
      idleSeconds = 0;
      errands_.List().lastNews = engine::Time::Now();
      if (player_.waymark) player_.waymark->Hide();
    } else if (!isBusy) {  // whoever reads isn't at a loss
      idleSeconds += kSecondsBetweenLooks;
    }
    if (isBusy || idleSeconds < kIdleSeconds) continue;
    idleSeconds = kIdleSeconds - kSecondsBetweenCalls;
    Call();
  }
}

// What trickles in where he stands at the till's cash isn't any, nor what passes through his hands for long
// at a slow machine or between two fields.
bool IdleAdvice::HasNews() {
  constexpr double kSecondsToTrade = 5;
  const bool isOnHisWay = player_.IsMoving();
  if (isOnHisWay) lastStep_ = engine::Time::Now();
  const int money = Wallet::OfStore().Amount();
  const int goods = player_.GetInHandItemNum();
  const int moneyBefore = std::exchange(money_, money);
  const bool hasTraded = std::exchange(goods_, goods) != goods;
  return money < moneyBefore || (money > moneyBefore && isOnHisWay) ||
         (hasTraded && engine::Time::Now() < lastStep_ + kSecondsToTrade);
}

// Pads hop, too, for whoever minds no arrow, and what he is taught.
void IdleAdvice::Call() const {
  engine::SceneObject* place = errands_.Place();
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  OnPlayerAtLossEvent event;
  if (!place || !isTaught) framework::EventCenter::PostEvent(event);
  if (place && IsTradingPlace(*place)) {
    place->Find<ItemArea>() ? Beckoning::StartFlat(*place) : Beckoning::Start(*place);  // some lie flat
  }
  const engine::SceneObject* goal = place ? place : event.Caller;
  if (!player_.waymark) return;
  const bool isShown = goal && PlayerPrefsProperties::EnableTutorialArrow();
  isShown ? player_.waymark->LeadTo(*goal, player_.Owner().Position()) : player_.waymark->Hide();
}

}  // namespace game
