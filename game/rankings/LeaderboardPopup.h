#pragma once

#include <set>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/LongList.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/rankings/LeaderboardData.h"
#include "game/stage/BtnColorChanger.h"
#include "game/terms/LeaderboardType.h"

namespace game {

struct LeaderboardDataEntry;
struct LeaderboardDataList;
class LeaderboardCell;
class TopThree;

// The stores' ranking of today, of this week and of all time, a tab each: the lists below hold one of each
// kind.
class LeaderboardPopup : public BaseFunctionPopup {
 public:
  std::vector<engine::Ref<engine::LongList>> scrollViews;
  std::vector<engine::Ref<LeaderboardCell>> myCells;
  std::vector<engine::Ref<engine::SceneObject>> panels;
  std::vector<engine::Ref<BtnColorChanger>> tabs;
  engine::Ref<TopThree> topThree;
  engine::Ref<engine::SceneObject> loading;
  engine::Ref<engine::SceneObject> away;  // says that it can't be had
  engine::Ref<engine::Button> socialSharingButton;
  std::vector<engine::Color> tabColors;  // of the chosen one, and of the others
  std::vector<engine::Color> tabTextColors;

  static engine::FieldList<LeaderboardPopup> Fields();
  static engine::HandlerList Handlers();

  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnTabBtnClick(int selectIndex);
  void OnClickSocialSharingButton();

  void OnEnabled() override;

 protected:
  std::string LogName() const override { return "leaderboard"; }

 private:
  void UpdateUi();
  void ShowTab();
  void ShowWhetherReady();
  void GenerateData(LeaderboardType type);
  void MissRows(LeaderboardType type);
  void ShowRows(LeaderboardType type, const LeaderboardDataList& list);
  engine::FrameTask ShowKnownRows(LeaderboardType type);
  engine::FrameTask FreeLater();
  LeaderboardType Chosen() const { return static_cast<LeaderboardType>(selectLeaderboardIndex); }
  LeaderboardData PlayerIn(LeaderboardType type) const;

  int selectLeaderboardIndex = 0;
  std::set<LeaderboardType> asked_;
  std::set<LeaderboardType> ready_;
  std::set<LeaderboardType> away_;
  std::vector<std::vector<LeaderboardData>> rows_{3};
};

}  // namespace game
