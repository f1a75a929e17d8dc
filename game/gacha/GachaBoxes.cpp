#include "game/gacha/GachaBoxes.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"

namespace game {
namespace {

const engine::Registered<GachaBoxes> registeredGachaBoxes;

}  // namespace

void GachaBoxes::OnClickNanoTokenShopButton() {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::NanoTokenShop);
}

}  // namespace game
