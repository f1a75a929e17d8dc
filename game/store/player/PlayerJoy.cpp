#include "game/store/player/PlayerJoy.h"

#include "framework/EventCenter.h"
#include "game/pass/PassEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"

namespace game {
namespace {

const engine::Registered<PlayerJoy> registeredPlayerJoy;

}  // namespace

void PlayerJoy::OnCreated() {
  framework::EventCenter::RegisterEvent<OnBuyNodeEvent, &PlayerJoy::Cheer>(this);
  framework::EventCenter::RegisterEvent<OnCompleteCarDelivery, &PlayerJoy::Cheer>(this);
}

void PlayerJoy::Cheer() {
  auto* animator = Find<engine::Animator>();
  if (!animator || animator->GetInt("MoveState") != 0) return;
  if (auto* player = MainPlayerController::Instance()) player->ShowFace();
  if (!animator->GetBool(Constant::HOLDING)) animator->SetTrigger("Cheer");
}

}  // namespace game
