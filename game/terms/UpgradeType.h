#pragma once

namespace game {

// What a worn item, a pet or a season makes better.
enum class UpgradeType {
  MOVE_MENT_SPEED = 0,
  MONEY_EARNED_FROM_SALES = 1,
  CUSTOMERS_LOOK_LARGE_AMOUNT = 2,
  WORKER_MOVEMENT_SPEED = 3,
  MACHINE_PRODUCTION_SPEED = 4,
  STORE_IDLE_INCOME = 5,
  EXTRA_CUSTOMER = 6,
  PICK_UP_RANGE = 7,
  CAR_DELIVERY_MONEY = 8,
  STACK = 9,
  INVALID = 999,
  TYPE_NUM = 1000,
};

}  // namespace game
