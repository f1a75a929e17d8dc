#pragma once

namespace game {

// The goods, by the keys of their rows in the table "ItemData". Those that no store has yet have no name:
// goods up to 99, grown variants from 100, those of live events from 500.
enum class ResourceType {
  Wheat = 2,
  Corn = 10,
  Sugarcane = 11,
  Flour = 12,
  Tomato = 13,
  Egg = 14,
  Bread = 15,
  Apple = 16,
  Juice = 17,
  Milk = 18,
  Soup = 19,
  Hat = 20,
  Sugar = 21,
  Pie = 22,
  Jam = 23,
  Cheese = 24,
  Croissant = 30,
  Cupcake = 31,
  Strawberry = 32,
  Cake = 33,
  Money = 1000,
  None = 1100,
};

}  // namespace game
