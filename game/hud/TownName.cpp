#include "game/hud/TownName.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveEvents.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<TownName> registeredTownName;

}  // namespace

void TownName::OnStart() {
  EventCenter::RegisterEvent<OnChangePlayerNameEvent, &TownName::UpdateTownName>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &TownName::OnOverworldLoaded>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &TownName::OnLeaveOverworld>(this);
}

void TownName::UpdateTownName() {
  text->Text = PlayerPrefsProperties::PlayerName();
}

void TownName::OnOverworldLoaded() {
  UpdateTownName();
  panel->SetActive(true);
}

void TownName::OnClickChangeNameButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Localytics::Log_InteractWithMenu("other", "town_name", "open_change_name");
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::ChangePlayerName);
}

}  // namespace game
