#pragma once

#include "game/automation/AutoPlayTargets.h"
#include "game/automation/AutoPlayUpgrades.h"
#include "game/automation/AutoPlayWalk.h"
#include "game/shell/MonoInstance.h"
#include "game/store/IAutoPlay.h"
#include "game/terms/MapName.h"

namespace game {

class InHandItemsController;
class MoneyGroup;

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

  engine::FrameTask AnswerPopups();

  // ---- errand after errand
  engine::FrameTask Play();
  engine::FrameTask DoAction();
  ActionState GetNextState();
  ActionState GetNextStateAfterWaitForWork();
  ActionState GetIdleState();
  ActionState GetNextStateAfterFindResourceConsumer();
  ActionState GetNextStateAfterWalkToResourceConsumer();
  ActionState GetNextStateAfterWalkToResourceProducer();
  ActionState GetNextStateAfterWalkToCarDelivery();
  // To whoever takes what is carried; away with it when nobody does.
  ActionState CarryOn();

  engine::FrameTask WaitForWork();
  engine::FrameTask PickUpStartMoney();
  engine::FrameTask BuyUpgrades();
  engine::FrameTask CheckForCash();
  engine::FrameTask WalkToResourceConsumer();
  engine::FrameTask WalkToResourceProducer();
  engine::FrameTask WalkToUnlockableNode();
  engine::FrameTask CheckPutItemToProcessor();
  engine::FrameTask ThrowItems();
  engine::FrameTask WalkToCarDelivery();
  engine::FrameTask WalkToOverworldEntrance();

  engine::FrameTask WaitReceiveMoney(engine::Ref<MoneyGroup> money);
  bool IsMoreToReceive();
  void StepAside();
  glm::vec3 ProducerPoint() const;

  const InHandItemsController& Hands() const;
  int InHandItemNum() const;
  glm::vec3 PlayerPosition() const;

  ActionState currentState = ActionState::WaitForWork;
  MapName destinationMap = MapName::None;
  AutoPlayTargets targets;
  AutoPlayUpgrades upgrades;
  AutoPlayWalk walk{*this};
  std::vector<std::string> givenUp_;
  engine::TaskHandle playing_;
  engine::TaskHandle action_;
};

}  // namespace game
