#pragma once

#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/rankings/LeaderboardData.h"
#include "game/terms/LeaderboardType.h"

namespace game {

class WardrobePlayerUi;

// The player with his rank, as a picture that he shows to others. It can't be closed: it goes by itself when
// he is back from sharing, or has had the time for it.
class SocialSharingPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> playerSroceText;
  engine::Ref<engine::Label> playerRankText;
  engine::Ref<engine::Label> playerNameText;
  engine::Ref<WardrobePlayerUi> wardrobePlayerUi;

  static engine::FieldList<SocialSharingPopup> Fields();

  void InitSocailSharing(LeaderboardType leaderboardType, const LeaderboardData& leaderboardData);
  void OnClickCloseButton() override {}

  void OnDisabled() override;
  void OnFocus(bool hasFocus) override;

 private:
  void SetPLayerInfoText(LeaderboardType leaderboardType);
  engine::FrameTask ShareScreenAfterImageIsLoaded();
  void Close();

  LeaderboardData playerLeaderboardData;
  engine::TaskHandle waitShareScreenFrameTask;
  bool isDressed_ = false;
  bool m_bIsWaitingForShareReturn = false;
  bool m_bIsNativeSharingFuncShowed = false;
};

}  // namespace game
