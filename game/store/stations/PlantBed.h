#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/picture/Model.h"
#include "engine/picture/Particles.h"

namespace game {

class NaturalProducerWithUniqueItems;

// Shows how the plants of a plot grow: one after another they come up, become larger, and ripen.
class PlantBed : public engine::Component {
 public:
  std::vector<engine::ModelName> Stages;  // from the seedling to the ripe plant

  engine::Ref<engine::Particles> leaves;  // fly up where something is picked

  static auto Fields() { return engine::Fields<&PlantBed::Stages, &PlantBed::leaves>(); }

  void OnStart() override;
  void OnSeen() override;

 private:
  struct Plant {
    engine::Ref<engine::Model> growing;  // what is seen until it is ripe
    bool isRipe = false;
    int stage = -1;
    float size = 0;
  };

  void Show(Plant& plant, float grownPart);
  void ThrowLeaves(const Plant& plant);

  engine::Ref<NaturalProducerWithUniqueItems> plot_;
  std::vector<Plant> plants_;
};

}  // namespace game
