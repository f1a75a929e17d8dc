#pragma once

namespace game {

enum class OutfitType {
  Default = 0,
  WaterDragon = 1,
  Corn = 2,
  Dryad = 3,
  Robot = 4,
  MonopolyMan = 5,
  Sombrero = 6,
  Athena = 7,
  Cow = 8,
  Goth = 9,
  Lumberjack = 10,
  SocietyLady = 11,
  Raincoat = 12,
  RaveGirl = 13,
  SchoolGirl = 14,
  NerdMan = 15,
  Hawaiian = 16,
  Rocketeer = 17,
  NumTypes = 18,
  Invalid = 1000,
};

}  // namespace game
