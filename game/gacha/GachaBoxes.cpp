#include "game/gacha/GachaBoxes.h"

#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/services/Localytics.h"

namespace game {
namespace {

const engine::Registered<GachaBoxes> registeredGachaBoxes;

void Open(PopUpType type, const std::string& choice) {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  const float shownTime = static_cast<float>(engine::Clock::RealSeconds()) - BasePopup::startTime();
  Localytics::Log_InteractWithPopUp("confirm", "iap_store", choice, "mainmenu", 0, shownTime, "none");
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(type);
}

}  // namespace

void GachaBoxes::OnClickNanoTokenShopButton() {
  Open(PopUpType::NanoTokenShop, "open_nanotoken_shop");
}
void GachaBoxes::OnClickGachaInfoButton() {
  Open(PopUpType::GachaTutorial, "open_gacha_info_popup");
}

}  // namespace game
