#pragma once

#include <string>

#include "engine/scene/Assets.h"
#include "framework/SceneObjectApi.h"
#include "game/store/people/CharacterController.h"
#include "game/store/people/WorkerBoostFx.h"
#include "game/terms/WorkerType.h"

namespace game {

// Somebody who works in the store by himself, one step after another. A step ends by calling StateTransition:
// at once, or when what it waits for has come, be it a walk, a while or a station. Whatever still comes of a
// step after the next one has begun leads nowhere.
//
// What the content doesn't name, his animation, his hands and what he carries, is looked for on him.
class WorkerController : public CharacterController {
 public:
  enum class ActionState {
    MoveToStartPosition = 0,
    WaitForWork = 1,
    FindTargetResourceProcessor = 2,
    FindTargetResourceProducer = 3,
    WalkToTargetProducer = 4,
    GetTargetResource = 5,
    CheckGetResourceNum = 6,
    WalkToTargetResourceProcessor = 7,
    HandleTargetResourceProcessor = 8,
    FindConsumerWithItemsOnHand = 9,
    FindTrashBin = 10,
    ThrowItems = 11,
    Stand = 12,
  };

  // ---- set in the content
  game::WorkerType workerType{};
  engine::TemplateRef workerBoostFxRef;  // seen on him while a boost makes him faster

  static engine::FieldList<WorkerController> Fields();

  std::string Key;                // of the node that hired him, and of his upgrades
  engine::TemplateRef ObjectRef;  // what he was made from, held until he is gone

  // He begins to work, and comes back here when there is nothing to do.
  virtual void Init(const glm::vec3& startPosition);

  // ---- how fast he is
  void SetUpgradeSpeed(float upgradeValue);
  void SetWorkerSpeed();
  void UpdateMovementSpeed();
  void EnableMoving(bool isEnable) override;

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

 protected:
  // Ends the current step. In the next frame he decides what comes now, and one later he does it.
  void StateTransition();
  // For what a step waits for. It does nothing any more once the step has ended in another way.
  template <class Function>
  engine::Callback<> InThisStep(Function function) {
    return {this, [this, step = step_, function] {
              if (step == step_) function();
            }};
  }
  engine::Callback<> EndOfStep() {
    return InThisStep([this] { StateTransition(); });
  }
  template <class Function>
  engine::TaskHandle After(float seconds, Function function) {
    return framework::SceneObjectApi::DelayCallback(this, seconds, InThisStep(std::move(function)));
  }

  virtual void ChooseNextState();
  virtual void DoAction();

  // He looks there without walking.
  void TurnTo(const glm::quat& rotation);

  virtual void MoveToStartPosition();
  virtual ActionState GetNextStateAfterMovingToStartPosition() { return currentState; }
  virtual void Stand() {}
  // The store is left, or starts anew.
  virtual void OnEnterOverworld();

  ActionState currentState = ActionState::MoveToStartPosition;
  glm::vec3 startPos{0};
  float upgradeSpeedValue = 1;

 private:
  void InitSpeed();
  engine::FrameTask GoOn();
  engine::FrameTask Turn(glm::quat rotation);

  bool isSpeedInit = false;
  WorkerBoostFx boostFx_;
  int step_ = 0;
  engine::TaskHandle nextStep_;
  engine::TaskHandle turn_;
};

}  // namespace game
