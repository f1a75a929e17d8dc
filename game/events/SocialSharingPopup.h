#pragma once

#include "game/events/LeaderboardData.h"
#include "game/terms/LeaderboardType.h"
#include "game/ui/BaseFunctionPopup.h"

namespace game {

// A picture of the player and his rank, to be shown to others.
class SocialSharingPopup : public BaseFunctionPopup {
 public:
  void InitSocailSharing(LeaderboardType /*type*/, const LeaderboardData& /*data*/) { ShowPopUp({}, {}); }
};

}  // namespace game
