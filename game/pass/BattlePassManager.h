#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/TimeSpan.h"
#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/pass/BattlepassBoxReward.h"

namespace game {

struct OnClaimDailyQuestTaskReward;
struct OnNodeUnlockEvent;

// A season of rewards: whoever plays earns medals, every 100 of them reach another level, and each level
// gives something, and more to somebody who has the premium pass. Seasons follow one another by the backend's
// clock. A level is known here by its place in the table, from 0 on.
class BattlePassManager : public framework::Singleton<BattlePassManager> {
 public:
  // When the game has started. Without levels in the configuration there is no pass.
  void Init();
  bool IsInit() const { return isInit_; }

  // ---- how far the player is
  int CurrentRewardTrackIndex() const;  // the level that he works toward; the last one at the end
  bool isMaxLevel() const;
  float GetCurrentLevelProgress() const;  // of the way to that level, from 0 to 1
  int UnclaimedRewardNum() const;
  static bool IsReached(int track);
  static bool IsClaimed(int track, bool isPremium);
  engine::TimeSpan RemainTimeSpan() const;
  int SeasonNumber() const;      // from 1 on
  bool IsSeasonRunning() const;  // not before the backend's clock is known

  // ---- rewards
  // Gives all that he has reached. False when that was nothing.
  bool GetAllReward();
  // The first level that is bought is free.
  static int LevelPrice();
  // Takes him to the next level at once, for the price that he was told. False when he can't pay, or has them
  // all.
  bool BuyOneRewardTrack(int price, engine::Callback<> animOverCallBack = {});
  // He has bought the premium pass of this season.
  void GetPremium();
  // How much better the season makes something: in percent, or by a number of pieces.
  float GetSeasonalBuffValue(BattlePassRewardType type) const;

  void DebugSetMedal(int medals);

 protected:
  void Initialize() override;

 private:
  using Gain = BattlePassRewardTrack::Reward;

  void AddMedals(int num);
  void OnNodeUnlock(OnNodeUnlockEvent& event);
  void OnCarServed();
  void OnQuestClaimed(OnClaimDailyQuestTaskReward& event);

  std::vector<Gain> Collect(bool isPremium);
  void GetReward(const Gain& gain);
  void SetSeasonalBuff(BattlePassRewardType type, float value);

  void WaitForClock();
  void StartResetCountDown();
  engine::FrameTask CountDown();
  void ResetProgress();
  void OnCleanReload();

  bool isInit_ = false;
  engine::TaskHandle countDownTask_;
  std::vector<BattlepassBoxReward> boxRewardList;  // of the last claim
};

}  // namespace game
