#pragma once

#include <vector>

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

class DynaMoney;
class MoneyGroup;

// One pile. As long as the player stands in its area he gets all that lies there, at once; some of the bills
// fly to him.
class MoneyStack : public engine::Component {
 public:
  engine::Ref<DynaMoney> dynaMoney;
  engine::Curve moneyFlyToAirCurve;  // from 0 to 1

  static engine::FieldList<MoneyStack> Fields();

  void Init(MoneyGroup& group, int moneyAmount);
  void Push(int moneyAmount = 1);
  int CurrMoney() const;

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  engine::FrameTask Collect();
  void CheckIfCollectMoney();
  // `order` is its own among those that fly together; the first one lets the player see what he has got.
  void LetFly(int order, int bills, engine::SceneObject& air, int moneyBefore);
  engine::FrameTask Fly(engine::Ref<engine::SceneObject> bill, int billId, engine::Pose air, int order,
                        int moneyBefore);
  void OnLeaveStore();

  struct Bill {
    engine::Ref<engine::SceneObject> object;
    int itemId;
  };

  engine::Ref<MoneyGroup> moneyGroup;
  std::vector<Bill> moneyInTheAir;
  engine::TaskHandle collecting_;
  bool isReleasing = false;
};

}  // namespace game
