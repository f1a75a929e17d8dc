#pragma once

namespace game {

// The scenes, by their names; saves and tables keep the numbers. A store's number for people is its value
// + 1.
enum class MapName {
  Map1_FarmersMarket = 0,
  Map2_Bakery = 1,
  Map3_ClothingShop = 2,
  Map4_Cafe = 3,
  Map5_ArtsAndCrafts = 4,
  Map6_FastFoodRestaurant = 5,
  Map7_CandyStore = 6,
  Map8_SushiRestaurant = 7,
  Map9_JewelryStore = 8,
  Map10_EggSandwichStore = 9,
  CustomStore = 10,
  NumTypes = 11,
  OverWorldMap = 100,
  UICanvas = 200,
  Init = 300,
  LiveEvent = 400,
  None = 1100,
};

}  // namespace game
