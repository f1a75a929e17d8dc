#include "game/store/player/PurchaseJoy.h"

#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<PurchaseJoy> registeredPurchaseJoy;

}  // namespace

void PurchaseJoy::OnCreated() {
  framework::EventCenter::RegisterEvent<OnBuyNodeEvent>({this, [this] { Cheer(); }});
}

void PurchaseJoy::Cheer() {
  auto* animator = Find<engine::Animator>();
  if (!animator || animator->GetInt("MoveState") != 0) return;
  if (auto* player = MainPlayerController::Instance()) player->ShowFace();
  if (!animator->GetBool("Holding")) animator->SetTrigger("Cheer");
}

}  // namespace game
