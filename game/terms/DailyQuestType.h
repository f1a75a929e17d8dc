/*
 * Numbers the daily quest tasks from 0 to 10; Invalid stands apart at 999, as zero already means
 * PurchaseField.
 */
#pragma once

namespace game {

enum class DailyQuestType {
  PurchaseField = 0,
  PurchaseStand = 1,
  PurchaseMachine = 2,
  UpgradeWorker = 3,
  UpgradeAnimal = 4,
  UpgradeMachine = 5,
  CarOrder = 6,
  CollectCash = 7,
  StockShelves = 8,
  SellGoods = 9,
  MakeProducts = 10,
  Invalid = 999,
};

}  // namespace game
