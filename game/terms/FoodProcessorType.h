/*
 * Numbers the producers in blocks: machines run from 0 to 45 without a gap, animals start at 1000,
 * trucks at 2001 and the LE ones at 3000. ReachOf describes this layout to the engine, so the two
 * must change together.
 */
#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// What makes goods of others: machines, animals and trucks.
enum class FoodProcessorType {
  AppleJuiceBlender = 0,
  FlourMachine = 1,
  PieOven = 2,
  SugarMachine = 3,
  BreadOven = 4,
  WheatMill = 5,
  BouquetProducer = 6,
  DyesStation = 7,
  SweaterStation = 8,
  PantsMachine = 9,
  StrawHatStation = 10,
  TeaGrinder = 11,
  CoffeeGrinder = 12,
  TeaKettle = 13,
  CoffeePot = 14,
  DonutOven = 15,
  TableSaw = 16,
  Loom = 17,
  PaintMixer = 18,
  CanvasAssemblingStand = 19,
  DollMakingStation = 20,
  StoveTop = 21,
  CheeseStoveTop = 22,
  Fryer = 23,
  CheeseFryer = 24,
  SodaDispenser = 25,
  ComboSetAssemblingStation = 26,
  CaramelMachine = 27,
  ChocolateMachine = 28,
  ChocolateStrawberryFountain = 29,
  CaramelAppleStation = 30,
  LollipopStation = 31,
  SoySauceMaker = 32,
  SashimiPlot = 33,
  CookedRicePlot = 34,
  SushiPlot = 35,
  OnigiriPlot = 36,
  MakiRollPlot = 37,
  PearlNecklacePlot = 38,
  GoldRingPlot = 39,
  SilverWatchPlot = 40,
  FancyRingPlot = 41,
  FancyWatchPlot = 42,
  CrownPlot = 43,
  EggSammyMachine = 44,
  TomatoSoupMachine = 45,
  Chicken = 1000,
  Cow = 1001,
  Sheep = 1002,
  CheeseCow = 1003,
  MilkTruck = 2001,
  FlourTruck = 2002,
  SugarTruck = 2003,
  LE_Processor_1 = 3000,
  LE_Processor_2 = 3001,
  // 3002 is skipped, so these values can't be found by counting on from 3000.
  LE_Processor_3 = 3003,
  LE_Processor_4 = 3004,
  LE_Processor_5 = 3005,
};
constexpr engine::EnumReach ReachOf(FoodProcessorType) {
  // The unbroken run ends at 45, TomatoSoupMachine; the twelve values beyond it are listed singly.
  // A machine added as 46 moves greatest to 46, while an animal added as 1004 joins the list.
  return {.greatest = 45, .alone = {1000, 1001, 1002, 1003, 2001, 2002, 2003, 3000, 3001, 3003, 3004, 3005}};
}

}  // namespace game
