#pragma once

namespace game {

// The variants differ in their look only; the last one comes by car.
enum class CustomerType {
  CustomerVariant1 = 0,
  CustomerVariant2 = 1,
  CustomerVariant3 = 2,
  CustomerVariant4 = 3,
  CustomerVariant5 = 4,
  CustomerVariant6 = 5,
  TYPE_NUM = 6,
  DrivingCustomer1 = 1000,
  DRIVE_TYPE_NUM = 1001,
};

}  // namespace game
