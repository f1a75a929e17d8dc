#pragma once

#include <vector>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/boosts/AtmAds.h"

namespace game {

// When the cash machines of a store are ready, and what they give. They shine for a while, and rest after
// that or when one was used; nothing runs out while the player stands at one that shines.
class AtmManager : public framework::Singleton<AtmManager> {
 public:
  // The player has come to a store.
  void Init() { InitAtmStatus(); }

  int RewardMoney() const { return rewardMoney_; }
  bool IsActivated() const { return isActivated_; }

  // ---- machines
  void AddAtm(AtmAds& atm);
  // The one nearest to the player; none where there is none.
  AtmAds* TargetAtm() const { return targetAtm_.Get(); }
  void FindTargetAtm();

  // ---- the player, at one that is ready
  void OnPlayerIn();
  void OnPlayerOut();
  void OnAtmReward();
  // His film came to nothing, and there is no other. They are back as soon as there is.
  void OnNothingToPayWith();

 protected:
  void Initialize() override;

 private:
  void InitAtmStatus();
  void UpdateRewardMoney();
  engine::FrameTask CheckNetwork();
  engine::FrameTask WaitForStart();

  void StartCycle(engine::FrameTask routine);
  void StartAtmActivateRoutine();
  engine::FrameTask Activate();
  engine::FrameTask Deactivate();
  engine::FrameTask WaitForVideo();
  void SetActivated(bool isActivated);

  void Reset();
  void OnCleanReload();

  int rewardMoney_ = 100;
  bool isActivated_ = false;
  bool atmInitialized = false;
  std::vector<engine::Ref<AtmAds>> mapAtms;
  engine::Ref<AtmAds> targetAtm_;
  double nextRvTime = -1;
  int nextRvInterval = 0;
  int playerInCount = 0;
  engine::TaskHandle network_;
  engine::TaskHandle cycle_;
  engine::TaskHandle start_;
  engine::TaskHandle video_;
};

// What one gives now: more for a larger town.
int AtmRewardMoney();

}  // namespace game
