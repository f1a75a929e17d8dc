#include "game/rankings/SocialSharingPopup.h"

#include "engine/scene/Steering.h"
#include "game/popups/UIManager.h"

namespace game {

void UIManager::OpenSocialSharingPopup(LeaderboardType type, const LeaderboardData& data) {
  if (!engine::ISteered::Current()) return;  // whose picture it shows
  BasePopup::StampClickOpenTime();
  Fetch<SocialSharingPopup>(
      PopUpType::SocialSharing, {}, [=](SocialSharingPopup& popup) { popup.InitSocailSharing(type, data); },
      &canvas->Owner());
}

}  // namespace game
