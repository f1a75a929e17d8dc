#pragma once

#include "game/stage/FlyingItems.h"

namespace game {

class MainPlayerController;
class UnlockPlot;

// How the player pays for a node: in steps, each of which sends a bill flying to the pad.
class NodePayments : public engine::Component {
 public:
  static engine::FieldList<NodePayments> Fields() { return {}; }
  // He has it from his first payment on.
  static NodePayments& Of(MainPlayerController& player);

  // `totalSpentAmount` is what this visit has paid, this step included. It counts only where the money is
  // taken when all of it has come together.
  void PayMoney(UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void PayEnergy(UnlockPlot& plot, int amountStep, int totalSpentAmount);
  // Takes back the bills that fly. What was to follow when they arrive follows now.
  void ClearMoneyObjects() { moneyObjectCreated.Clear(); }

  void OnCreated() override;

 private:
  struct Account;
  static const Account kMoney;
  static const Account kEnergy;

  void Pay(const Account& account, UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void PayPart(const Account& account, UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void BuyNode(const Account& account, UnlockPlot& plot);

  // `isLast`: the pad may go when it has arrived.
  void MoveMoneyToNode(UnlockPlot& plot, bool isLast);
  static void EndPay(UnlockPlot& plot);

  FlyingItems moneyObjectCreated{*this};
};

}  // namespace game
