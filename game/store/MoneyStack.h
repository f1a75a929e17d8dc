#pragma once

#include <vector>

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

class DynaMoney;
class MoneyGroup;

// One pile. As long as the player stands in its area he gets all that lies there, and it flies to him.
class MoneyStack : public engine::Component {
 public:
  engine::Ref<DynaMoney> dynaMoney;
  engine::Curve moneyFlyToAirCurve;  // from 0 to 1

  static engine::FieldList<MoneyStack> Fields();

  void Init(MoneyGroup& group, int moneyAmount);
  void Push(int moneyAmount = 1);
  int CurrMoney() const;
};

}  // namespace game
