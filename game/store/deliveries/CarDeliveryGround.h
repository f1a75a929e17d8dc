#pragma once

#include <vector>

#include "engine/scene/HeldAsset.h"
#include "engine/scene/SceneObject.h"

namespace game {

class CarDeliveryArea;
class CarDeliveryManager;
class CarDeliveryMoneyTable;

// Where the cars with orders stand: a marked place for each of them, and the table for what they pay. It is
// bare ground until the first of them is expected.
class CarDeliveryGround {
 public:
  explicit CarDeliveryGround(CarDeliveryManager& cars) : cars_(cars) {}

  void Furnish(int placeNum);
  glm::vec3 PlaceOf(int place) const;
  // Puts the player aside when he stands where a car has just come.
  void MakeRoom(int place);
  // For an order that is complete, until it is paid. Whoever leaves before that finds it paid when he is
  // back.
  void Promise(int amount);
  void Pay(int amount);
  // The store is left.
  void Clear();

 private:
  void KeepPromise();
  void PlaceParkingAreas(const engine::Template& area, int num);
  void LoadMoneyTable();
  void PlaceMoneyTable(const engine::Template& table);
  void ShowWhereMoneyLies() const;

  CarDeliveryManager& cars_;
  bool isFurnished_ = false;
  engine::HeldTemplate area_;
  engine::HeldTemplate table_;
  std::vector<engine::Ref<CarDeliveryArea>> carDeliveryAreaArr;
  engine::Ref<CarDeliveryMoneyTable> moneyTable;
};

}  // namespace game
