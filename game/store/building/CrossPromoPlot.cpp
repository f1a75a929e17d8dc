#include "game/store/building/CrossPromoPlot.h"

#include "framework/EventCenter.h"
#include "game/popups/CrossPromoManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<CrossPromoPlot> registeredCrossPromoPlot;

}  // namespace

void CrossPromoPlot::OnStart() {
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent>(
      {this, [this] { isEnteringOverworld_ = true; }});
}

void CrossPromoPlot::OnAreaEntered(engine::Body& visitor) {
  if (isEnteringOverworld_ || !MainPlayerController::IsPlayer(visitor)) return;
  if (std::exchange(isPlayerIn_, true)) return;
  if (auto* sign = CrossPromoManager::Instance()) sign->OnTriggerDecisionPopup();
}

void CrossPromoPlot::OnAreaLeft(engine::Body& visitor) {
  if (!isEnteringOverworld_ && MainPlayerController::IsPlayer(visitor)) isPlayerIn_ = false;
}

}  // namespace game
