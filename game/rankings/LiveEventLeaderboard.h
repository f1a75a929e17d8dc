#pragma once

#include "engine/ui/LongList.h"
#include "game/liveevents/LiveEventBasePopup.h"
#include "game/rankings/LeaderboardData.h"
#include "game/rankings/LiveEventRankings.h"

namespace game {

class LiveEventLeaderboardCell;
class TopThree;

// Who earns the most in the store of the running event, and what there is to win.
class LiveEventLeaderboard : public LiveEventBasePopup {
 public:
  engine::Ref<engine::LongList> scrollRect;
  engine::Ref<LiveEventLeaderboardCell> myCell;
  engine::Ref<engine::SceneObject> loading;
  engine::Ref<engine::SceneObject> away;  // says that it can't be had
  engine::Ref<TopThree> topThree;

  static engine::FieldList<LiveEventLeaderboard> Fields();

  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnClickCloseButton() override;

 private:
  void GenerateData();
  void ShowStanding(const LiveEventRankings::Standing& standing);
  void ShowFailure();

  std::vector<LeaderboardData> rows_;
};

}  // namespace game
