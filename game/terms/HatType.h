#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class HatType {
  CapWhiteGreen = 0,
  BeanieBrown = 1,
  BonetGreen = 2,
  CowboyBrown = 3,
  FlipcapBlue = 4,
  CowboyGray = 5,
  MagicianBlack = 6,
  ChickenHat = 7,
  CashierHat = 8,
  FarmerHat = 9,
  ChefHat = 10,
  FloristHat = 11,
  BaristaHat = 12,
  ArtistHat = 13,
  DriveThruHat = 14,
  CandymanHat = 15,
  CardboardCrown = 16,
  WaterDragon = 17,
  Corn = 18,
  Dryad = 19,
  Robot = 20,
  MonopolyMan = 21,
  Sombrero = 22,
  Athena = 23,
  Cow = 24,
  Goth = 25,
  Lumberjack = 26,
  SocietyLady = 27,
  Raincoat = 28,
  RaveGirl = 29,
  SchoolGirl = 30,
  NerdMan = 31,
  Hawaiian = 32,
  Rocketeer = 33,
  NumTypes = 34,
  NoHat = 999,
  Invalid = 1000,
};
constexpr engine::EnumReach ReachOf(HatType) {
  return {.greatest = 34, .alone = {999, 1000}};
}

}  // namespace game
