#pragma once

#include <vector>

#include "game/store/goods/ResourceHandler.h"

namespace game {

// A worker who makes his rounds: he looks for a station that lacks something, his target, then for one that
// has it, fetches as much as the target can take, brings it there, and begins anew. What nobody takes goes
// into a bin.
class RoutineWorker : public ResourceHandler {
 public:
  // ---- set in the content
  // The goods that he sees to, the most important first. The catalogue knows better for some kinds of
  // workers, but not in live events.
  std::vector<int> targetProduceTypes;
  bool isLiveEvent = false;

  static engine::FieldList<RoutineWorker> Fields();

  void Init(const glm::vec3& startPosition) override;

  bool IsFillingFoodProcessor() const override;
  void HandleProcessor(ResourceProcessor& station) override;
  bool IsBringing(int itemId, const ResourceProcessor& station) const override {
    return targetProcessor.Get() == &station && targetConsumeType == itemId;
  }

 protected:
  // What the catalogue says for his kind; none when it has nothing for it.
  virtual const std::vector<int>* GetCatalogueTypes() const { return nullptr; }

  // ---- the target
  struct Target {
    ResourceProcessor* processor = nullptr;
    int itemId = -1;  // that he brings there
  };
  // Who needs him most; none when there is nothing to do.
  virtual Target ChooseTarget() const = 0;
  Target FindTargetShelf() const;

  // ---- steps, and what follows from them
  void DoAction() override;
  void ChooseNextState() override { currentState = GetNextState(); }
  virtual void WaitForWork();
  ActionState GetNextStateAfterMovingToStartPosition() override;
  virtual ActionState GetNextStateWithoutTarget() const {
    return atStartPos ? ActionState::WaitForWork : ActionState::MoveToStartPosition;
  }
  // His target takes no more, and he has some left.
  virtual ActionState GetNextStateWithLeftovers() const { return ActionState::FindConsumerWithItemsOnHand; }

  engine::Ref<ResourceProcessor> targetProcessor;
  bool atStartPos = false;

 private:
  void SetWorkerToUpgradeConfigTable();
  // Others leave him to it, or what one too many brings would be thrown away.
  void SetTarget(const Target& target);
  int GetTargetItemNumOnHand() const;
  int GetMissingNum() const;  // that the target could take and he doesn't have yet

  void FindTargetResourceProcessor();
  void FindTargetResourceProducer();
  void WalkToCurrentProcessor();
  void CheckGetResourceNum();
  void QueueAtCurrentProcessor();
  void FindConsumerWithItemsOnHand();

  ActionState GetNextState();
  ActionState GetNextStateWithItemsOnHand() const;
  ActionState GetNextStateAfterGetTargetResource();
  ActionState GetNextStateAfterHandleTargetResourceProcessor();
  // He may stay at a station for a second round, where it pays.
  bool MetStayCondition() const;
  void Leave();

  int targetConsumeType = -1;
  int itemNumBefore_ = 0;  // that he brings, before he last asked for more
  bool isSameProcessor = false;
};

}  // namespace game
