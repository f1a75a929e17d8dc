/*
 * Offers a page and opens it through PackedPage. The page counts as there from the start; for a
 * web address OnEnabled also has the connection checked, and the events that come back switch text
 * and button through ShowPage.
 */
#include "game/hud/CommunityPopup.h"

#include "engine/base/Url.h"
#include "framework/EventCenter.h"
#include "game/hud/ServerAvailabilityManager.h"
#include "game/popups/PopupEvents.h"
#include "game/services/OutsidePages.h"
#include "game/stage/StageEvents.h"
#include "game/tables/GameConfigTable.h"
#include "game/texts/PackedPage.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CommunityPopup> registeredCommunityPopup;

bool IsWebAddress(const std::string& url) {
  // Covers both http and https. Something like "community.html" is taken for a page of the game's
  // own.
  return url.starts_with("http");
}

}  // namespace

engine::FieldList<CommunityPopup> CommunityPopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&CommunityPopup::message, &CommunityPopup::openButton>();
}

void CommunityPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  url_ = engine::PercentDecode(GameConfigTable::CommunityPageURL());
  ShowPage(true);
  if (!IsWebAddress(url_)) return;
  // Registered before the check is started, so that its first answer can't be missed.
  EventCenter::RegisterEvent<OnServerConnectionChangedEvent, &CommunityPopup::OnConnectionChanged>(this);
  // The address checked is that of the video service, not url_ itself.
  Find<ServerAvailabilityManager>()->CheckServerAvailability(OutsidePages::Get().videoService);
}

void CommunityPopup::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  EventCenter::UnregisterEvent<OnServerConnectionChangedEvent, &CommunityPopup::OnConnectionChanged>(this);
}

// A service that was away from the beginning isn't trusted any more.
void CommunityPopup::OnConnectionChanged(OnServerConnectionChangedEvent& event) {
  ShowPage(event.IsConnected && !event.IsDeadStart);
}

void CommunityPopup::ShowPage(bool isThere) {
  Wording::Put(*message, isThere ? "CommunityText" : "CommunityAway");
  openButton->Owner().SetActive(isThere);
}

void CommunityPopup::OnClickOpen() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // When opening fails the button goes away with the text, so it can't be pressed again until the
  // page is shown as there.
  if (!PackedPage::Open(url_)) ShowPage(false);
}

}  // namespace game
