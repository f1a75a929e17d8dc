#include "game/store/checkout/StartMoneyArea.h"

#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<StartMoneyArea> registeredStartMoneyArea;

void SetPlayerIsThere(bool isThere) {
  if (auto* player = MainPlayerController::Instance()) player->IsStandingAtStartMoney = isThere;
}

// The steps that nobody takes are numbered behind all others.
bool IsPast(TutorialGuideStep step) {
  return PlayerPrefsProperties::CurrentTutorialGuide() > step;
}

}  // namespace

void StartMoneyArea::OnCreated() {
  framework::EventCenter::RegisterEvent<OnTutorialStepComplete, &StartMoneyArea::OnStepComplete>(this);
  if (IsPast(TutorialGuideStep::PickUpMoney)) Owner().Destroy();
}

void StartMoneyArea::OnDestroyed() {
  SetPlayerIsThere(false);
}

void StartMoneyArea::OnStepComplete() {
  SetPlayerIsThere(false);
  if (collider) collider->SetEnabled(false);
}

void StartMoneyArea::OnAreaEntered(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) SetPlayerIsThere(true);
}

void StartMoneyArea::OnAreaLeft(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) SetPlayerIsThere(false);
}

}  // namespace game
