#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

class MoneyStack;

// Piles of cash that belong together, on a table or on the floor. The player has to walk over them.
class MoneyGroup : public engine::Component {
 public:
  using Points = std::vector<engine::Ref<engine::SceneObject>>;

  std::vector<engine::Ref<MoneyStack>> moneyStacks;
  Points lowAirMoneyTransforms;  // above the piles: bills that are picked up fly through these
  Points highAirMoneyTransform;

  static engine::FieldList<MoneyGroup> Fields();

  virtual int CustomerNum() const = 0;       // who wait where the cash came from
  virtual std::string ItemName() const = 0;  // in analytics; empty for what isn't reported
  virtual void TakeMoneyFromStack(int moneyAmount) = 0;
  // What the player has taken since the last time.
  virtual void SendInteractLog();

  // In how many of its piles the player stands.
  int CollectingMoneyStackNum() const { return collectingMoneyStackNum; }
  void SetCollectingMoneyStackNum(int num);

  // For the next of `totalNum` bills that fly at once; none when there is no place left for it.
  engine::SceneObject* GetAirMoneyTransform(int totalNum);
  int RemainingAirMoneySlot() const { return remainingLowAirMoneySlot + remainingHighAirMoneySlot; }
  void ResetRemainAirMoneySlot();

  void OnStart() override;

 protected:
  // Shares it out among the piles.
  void Spread(int totalMoney);

  int totalCollectedMoneyAmount = 0;

 private:
  void FreeAirSlots();
  engine::FrameTask FreeAirSlotsSoon();

  int collectingMoneyStackNum = 0;
  int remainingHighAirMoneySlot = 0;
  int remainingLowAirMoneySlot = 0;
  engine::TaskHandle slotReset_;
};

}  // namespace game
