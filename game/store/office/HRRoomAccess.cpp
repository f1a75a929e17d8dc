/*
 * Answers the player's steps on and off the pad: entering logs the visit and scales the panel up,
 * leaving resets it. When the panel reports completion, the upgrade pop-up opens. Other bodies are
 * ignored both ways.
 */
#include "game/store/office/HRRoomAccess.h"

#include "engine/base/Text.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/AccessPanel.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

const engine::Registered<HRRoomAccess> registeredHRRoomAccess;

}  // namespace

engine::FieldList<HRRoomAccess> HRRoomAccess::Fields() {
  return engine::Fields<&HRRoomAccess::accessPanel>();
}

void HRRoomAccess::OnCreated() {
  // `accessPanel` must be set by now, as it is used here without a check.
  accessPanel->SetCompleteEvent(engine::Callback<>::To<&HRRoomAccess::OpenUpgradePopup>(this));
}

void HRRoomAccess::OpenUpgradePopup() {
  // Without a `UIManager` the completion passes without effect.
  if (UIManager* interface = UIManager::Instance()) interface->OpenPopUp(PopUpType::Upgrade);
}

void HRRoomAccess::OnAreaEntered(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  // Stores are logged from 1 on: map 0 becomes "1_UpgradeAccessPlot".
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  const int carried = MainPlayerController::Instance()->GetInHandItemNum();
  Localytics::Log_InteractWithObject("upgrade_panel_access", carried, carried, 0,
                                     engine::Format("{0}_UpgradeAccessPlot", store), 0, 0, 0);
  accessPanel->ScaleUp();
}

void HRRoomAccess::OnAreaLeft(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) accessPanel->Reset();
}

}  // namespace game
