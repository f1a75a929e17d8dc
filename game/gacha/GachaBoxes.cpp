#include "game/gacha/GachaBoxes.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"

namespace game {
namespace {

const engine::Registered<GachaBoxes> registeredGachaBoxes;

void Open(PopUpType type) {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(type);
}

}  // namespace

void GachaBoxes::OnClickNanoTokenShopButton() {
  Open(PopUpType::NanoTokenShop);
}
void GachaBoxes::OnClickGachaInfoButton() {
  Open(PopUpType::GachaTutorial);
}

}  // namespace game
