#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/picture/Model.h"

namespace game {

class NaturalProducerWithUniqueItems;

// Shows how the plants of a plot grow: one after another they come up, become larger, and ripen.
class PlantBed : public engine::Component {
 public:
  std::vector<engine::ModelName> Stages;  // from the seedling to the ripe plant

  static auto Fields() { return engine::Fields<&PlantBed::Stages>(); }

  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Plant {
    engine::Ref<engine::Model> growing;  // what is seen until it is ripe
    int stage = -1;
    float size = 0;
  };

  void Show(Plant& plant, float grownPart);

  engine::Ref<NaturalProducerWithUniqueItems> plot_;
  std::vector<Plant> plants_;
};

}  // namespace game
