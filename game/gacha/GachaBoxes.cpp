/*
 * Turns clicks on the card of the boxes into popups. Both handlers go through one helper, which
 * posts the general interaction event and then the button's own, and only afterwards asks
 * UIManager for the popup.
 */
#include "game/gacha/GachaBoxes.h"

#include "framework/EventCenter.h"
#include "game/gacha/GachaEvents.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {
namespace {

const engine::Registered<GachaBoxes> registeredGachaBoxes;

template <class Event>
void Open(PopUpType type) {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  framework::EventCenter::PostEvent<Event>();
  // Stamped before the popup is asked for, so the time is that of the click.
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(type);
}

}  // namespace

void GachaBoxes::OnClickNanoTokenShopButton() {
  Open<OnClickNanoTokenShopButtonEvent>(PopUpType::NanoTokenShop);
}
void GachaBoxes::OnClickGachaInfoButton() {
  Open<OnClickcGachaInfoButtonEvent>(PopUpType::GachaTutorial);
}

}  // namespace game
