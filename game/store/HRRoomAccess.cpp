/*
 * Opens the upgrade pop-up by way of an access panel. The player's entering starts the panel's
 * ScaleUp, his leaving resets it, and the panel's complete event, bound in OnCreated, opens the
 * pop-up. Each time he enters is logged, even if he leaves before the panel completes.
 */
#include "game/store/HRRoomAccess.h"

#include "engine/base/Text.h"
#include "game/services/Localytics.h"
#include "game/shell/UIManager.h"
#include "game/store/AccessPanel.h"
#include "game/store/MainPlayerController.h"
#include "game/tables/save/PlayerPrefsProperties.h"

namespace game {
namespace {

const engine::Registered<HRRoomAccess> registered;

}  // namespace

engine::FieldList<HRRoomAccess> HRRoomAccess::Fields() {
  return engine::Fields<&HRRoomAccess::accessPanel>();
}

void HRRoomAccess::OnCreated() {
  accessPanel->SetCompleteEvent(engine::Callback<>::To<&HRRoomAccess::OpenUpgradePopup>(this));
}

void HRRoomAccess::OpenUpgradePopup() {
  // Without a UIManager nothing opens.
  if (UIManager* interface = UIManager::Instance()) interface->OpenPopUp(PopUpType::Upgrade);
}

void HRRoomAccess::OnAreaEntered(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  // One above the number of the map, so map 0 is logged as "1_UpgradeAccessPlot".
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  const int carried = MainPlayerController::Instance()->GetInHandItemNum();
  Localytics::Log_InteractWithObject("upgrade_panel_access", carried, carried, 0,
                                     engine::Format("{0}_UpgradeAccessPlot", store), 0, 0, 0);
  accessPanel->ScaleUp();
}

void HRRoomAccess::OnAreaLeft(engine::Body& visitor) {
  // Other bodies that leave must not reset a panel that the player has started.
  if (MainPlayerController::IsPlayer(visitor)) accessPanel->Reset();
}

}  // namespace game
