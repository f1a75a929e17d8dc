#include "game/store/stations/PlantBed.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Frame.h"
#include "game/store/stations/NaturalProducerWithUniqueItems.h"

namespace game {
namespace {

const engine::Registered<PlantBed> registeredPlantBed;

constexpr float kLeastSize = 0.75f;
// The plot ripens one plant at a time. The next ones are seen on their way already, so that no field looks
// bare.
constexpr int kGrowingTogether = 5;

}  // namespace

void PlantBed::OnStart() {
  plot_ = Find<NaturalProducerWithUniqueItems>();
  if (!plot_ || Stages.empty()) return;
  for (const auto& ripe : plot_->uniqueProducedObjects) {
    ripe->Find<engine::Model>()->Show(Stages.back().text);
    engine::SceneObject& growing = engine::SceneObject::Create("Growing", ripe->Parent());
    growing.SetLocalRotation(ripe->LocalRotation());
    plants_.push_back({&growing.Add<engine::Model>()});
  }
}

void PlantBed::OnSeen() {
  for (int i = 0; Plant & plant : plants_) {
    const int ahead = i++ - plot_->PredictItemNum();
    const bool wasRipe = std::exchange(plant.isRipe, ahead < 0);
    if (wasRipe && !plant.isRipe && !engine::Frame::IsUnseen()) ThrowLeaves(plant);
    if (plant.isRipe) {
      plant.growing->Owner().SetActive(false);
    } else {
      const float turns = plot_->GrownPart() + static_cast<float>(kGrowingTogether - 1 - ahead);
      Show(plant, std::max(turns / kGrowingTogether, 0.0f));
    }
  }
}

void PlantBed::ThrowLeaves(const Plant& plant) {
  if (!leaves) return;
  leaves->Owner().SetPosition(plant.growing->Owner().Position() + glm::vec3(0, 0.5f, 0));
  leaves->Play();
}

// Each stage begins small, and is as large as it was modelled when the next one takes its place.
void PlantBed::Show(Plant& plant, float grownPart) {
  const auto stages = static_cast<float>(Stages.size() - 1);
  const int stage = std::min(static_cast<int>(grownPart * stages), static_cast<int>(stages) - 1);
  const float size = std::lerp(kLeastSize, 1.0f, grownPart * stages - static_cast<float>(stage));
  plant.growing->Owner().SetActive(true);
  if (std::exchange(plant.size, size) != size) plant.growing->Owner().SetLocalScale(glm::vec3(size));
  if (std::exchange(plant.stage, stage) != stage) plant.growing->Show(Stages[stage].text);
}

}  // namespace game
