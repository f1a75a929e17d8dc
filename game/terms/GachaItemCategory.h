#pragma once

namespace game {

// What a box may hold. Things to wear and pets are a kind plus an ItemRarity.
enum class GachaItemCategory {
  Cash = 0,
  NanoToken = 2,
  SkipIts = 10,
  Gems = 20,
  LegendaryHead = 30,
  EpicHead = 31,
  RareHead = 32,
  CommonHead = 33,
  LegendaryOutfit = 40,
  EpicOutfit = 41,
  RareOutfit = 42,
  CommonOutfit = 43,
  LegendaryPet = 50,
  EpicPet = 51,
  RarePet = 52,
  CommonPet = 53,
  Invalid = 1000,
};

}  // namespace game
