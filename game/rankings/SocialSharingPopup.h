#pragma once

#include "game/popups/BaseFunctionPopup.h"
#include "game/rankings/LeaderboardData.h"
#include "game/terms/LeaderboardType.h"

namespace game {

// A picture of the player and his rank, to be shown to others.
class SocialSharingPopup : public BaseFunctionPopup {
 public:
  void InitSocailSharing(LeaderboardType /*type*/, const LeaderboardData& /*data*/) { ShowPopUp({}, {}); }
};

}  // namespace game
