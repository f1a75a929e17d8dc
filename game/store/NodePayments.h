#pragma once

#include <vector>

#include "engine/scene/FrameTask.h"
#include "engine/scene/SceneObject.h"

namespace game {

class MainPlayerController;
class UnlockPlot;

// How the player pays for a node: in steps, each of which sends a bill flying to the pad.
class NodePayments {
 public:
  explicit NodePayments(MainPlayerController& player) : player_(player) {}

  // `totalSpentAmount` is what this visit has paid, this step included. It counts only where the money is
  // taken when all of it has come together.
  void PayMoney(UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void PayEnergy(UnlockPlot& plot, int amountStep, int totalSpentAmount);
  // Takes back the bills that fly. What was to follow when they arrive follows now.
  void ClearMoneyObjects();
  // The store is left: nothing follows, and bills that are still to come don't fly.
  void Release();

 private:
  struct Account;
  static const Account kMoney;
  static const Account kEnergy;

  void Pay(const Account& account, UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void PayPart(const Account& account, UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void BuyNode(const Account& account, UnlockPlot& plot);

  using Plot = engine::Ref<UnlockPlot>;
  // `isLast`: the pad may go when it has arrived.
  void MoveMoneyToNode(const Plot& plot, bool isLast);
  engine::FrameTask Fly(int flight, Plot plot, bool isLast);
  // None once it has been taken back.
  engine::SceneObject* BillOf(int flight) const;
  void EndPay(const Plot& plot);

  struct Flight {
    int number;
    engine::Ref<engine::SceneObject> bill;
  };

  MainPlayerController& player_;
  std::vector<Flight> moneyObjectCreated;
  int lastFlight_ = 0;
  bool isReleased_ = false;
};

}  // namespace game
