#pragma once

#include "game/automation/AutoPlayCarrying.h"
#include "game/automation/AutoPlayCash.h"
#include "game/automation/AutoPlayPopups.h"
#include "game/automation/AutoPlayTargets.h"
#include "game/automation/AutoPlayUpgrades.h"
#include "game/automation/AutoPlayWalk.h"
#include "game/stage/IAutoPlay.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/MapName.h"

namespace game {

struct OnBuyNodeWithData;
struct OnCurrencyUpdated;

// Plays a store in the player's place, one errand after another: it carries goods, serves, collects the cash,
// and buys what it can pay for. AutoPlaySetting starts and stops it.
class AIAutoPlay : public MonoSingletonPersistent<AIAutoPlay>, public IAutoPlay {
 public:
  enum class ActionState {
    WaitForWork = 0,
    CheckForCash = 1,
    FindResourceConsumer = 2,
    FindResourceProducer = 3,
    WalkToResourceConsumer = 4,
    WalkToResourceProducer = 5,
    WalkToUnlockableNode = 6,
    CheckPutItemToProcessor = 7,
    WalkToCarDelivery = 8,
    ThrowItems = 9,
    GetCarDeliveryNeeds = 10,
    WalkToOverworldEntrance = 11,
  };

  static auto Fields() { return engine::NoFields<AIAutoPlay>(); }

  // The errands that it couldn't finish, and where it stood.
  const std::vector<std::string>& GivenUp() const { return givenUp_; }
  bool IsTargetProcessor(const ResourceProcessor& station) const override;

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

 private:
  // ---- the store that it plays in
  void OnSceneLoaded();
  engine::FrameTask WaitForStore();
  void SetupAtStoreMap();
  void LeaveStore();
  void OnEnterOverworld();

  void OnMoneyChanged(OnCurrencyUpdated& event);
  void OnBuyNode(OnBuyNodeWithData& event);

  // ---- errand after errand
  engine::FrameTask Play();
  engine::FrameTask DoAction();
  ActionState GetNextState();
  ActionState GetNextStateAfterWaitForWork();
  ActionState GetIdleState();
  ActionState GetNextStateAfterFindResourceConsumer();
  ActionState GetNextStateAfterWalkToResourceProducer();
  ActionState GetNextStateAfterWalkToCarDelivery();
  // To whoever takes what is carried; away with it when nobody does.
  ActionState CarryOn();

  static bool IsCarrying();

  engine::FrameTask WaitForWork();
  engine::FrameTask PickUpStartMoney();
  engine::FrameTask WalkToUnlockableNode();
  engine::FrameTask WalkToOverworldEntrance();

  ActionState currentState = ActionState::WaitForWork;
  MapName destinationMap = MapName::None;
  AutoPlayTargets targets;
  AutoPlayWalk walk{*this};
  AutoPlayCarrying carrying{walk, targets};
  AutoPlayCash cash{walk};
  AutoPlayUpgrades upgrades;
  AutoPlayPopups popups{upgrades};
  std::vector<std::string> givenUp_;
  engine::TaskHandle playing_;
  engine::TaskHandle action_;
};

}  // namespace game
