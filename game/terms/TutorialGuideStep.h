#pragma once

namespace game {

enum class TutorialGuideStep {
  PickUpMoney = 0,
  UnlockNode = 1,
  UnlockCashRegister = 2,
  UnlockCornBooth = 3,
  UnlockCornPlot = 4,
  PickUpCorn = 5,
  MoveCornToBooth = 6,
  ServeCustomerInCashregister = 7,
  CollectMoneyFromChasRegister = 8,
  OpenUpgradePanel = 9,
  UpgradeCharacter = 10,
  ShowGachaMenu = 100,
  OpenFirstVideoBox = 101,
  GoToStore2Page = 102,
  UnlockStore2 = 103,
  EnterStore2 = 104,
  OpenBattlepass = 105,
  GemSkipLevel = 106,
  ConfirmSkip = 107,
  BattlepassClaimReward = 108,
  None = 999,
  Finished = 1000,
};

}  // namespace game
