/*
 * Waits, once the player has stepped into the area, until he stands still there, and then has the
 * sign open its question. Entering starts the one waiting task, and leaving the area or the store
 * stops it.
 */
#include "game/store/building/CrossPromoPlot.h"

#include "framework/EventCenter.h"
#include "game/popups/CrossPromoManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"

namespace game {
namespace {

const engine::Registered<CrossPromoPlot> registeredCrossPromoPlot;

}  // namespace

void CrossPromoPlot::OnStart() {
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CrossPromoPlot::OnEnterOverworld>(this);
}

void CrossPromoPlot::OnEnterOverworld() {
  // Stopping the task ends only a wait that is running; the flag keeps a later entry from starting
  // a new one.
  isEnteringOverworld_ = true;
  StopTask(asking_);
}

void CrossPromoPlot::OnAreaEntered(engine::Body& visitor) {
  if (!isEnteringOverworld_ && MainPlayerController::IsPlayer(visitor)) StartTask(asking_, AskOnceHeStays());
}

// It stands where people work: whoever passes, or runs into it on his way, has somewhere to go.
engine::FrameTask CrossPromoPlot::AskOnceHeStays() {
  // Both must hold in the same frame: he isn't moving, and he has stayed here for this long. The
  // task ends after asking, so only a new entry can ask again.
  constexpr float kSeconds = 0.7f;
  const auto isPassing = [] { return MainPlayerController::Instance()->IsMoving(); };
  while (isPassing() || PlayerStay::SecondsAt(Owner()) < kSeconds) co_await engine::NextFrame();
  if (auto* sign = CrossPromoManager::Instance()) sign->OnTriggerDecisionPopup();
}

void CrossPromoPlot::OnAreaLeft(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) StopTask(asking_);
}

}  // namespace game
