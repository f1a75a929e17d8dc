#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class WorkerType {
  Shelver = 0,
  Cashier = 1,
  Farmer = 2,
  Baker = 3,
  Florist = 4,
  Tailor = 5,
  Server = 6,
  Barista = 7,
  DriveThruWorker = 8,
  FryCooker = 9,
  Artist = 10,
  CandyMan = 11,
  SushiChef = 12,
  Jeweler = 13,
  TYPE_NUM = 14,
};

}  // namespace game
