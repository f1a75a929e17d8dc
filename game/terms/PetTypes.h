#pragma once

namespace game {

enum class PetTypes {
  TabbyCat = 0,
  WhiteKitty = 1,
  BlackKitty = 2,
  BrownKitty = 3,
  GreyKitty = 4,
  SiameseCat = 5,
  TuxedoCat = 6,
  HuskyDog = 10,
  GoldenDog = 11,
  BrownDog = 12,
  ShibaDog = 13,
  PugDog = 14,
  TerrierDog = 15,
  PoodleDog = 16,
  Armadillo = 20,
  BlueGoat = 30,
  BrownGoat = 31,
  WhiteGoat = 32,
  BrownFox = 40,
  OrangeFox = 41,
  WhiteFox = 42,
  Kitusne = 43,
  GreenRaptor = 50,
  OrangeRaptor = 51,
  Giraffe = 60,
  none = 999,
};

}  // namespace game
