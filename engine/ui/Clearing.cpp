#include "engine/ui/Clearing.h"

#include "engine/base/PerRun.h"

namespace engine {
namespace {

const Registered<Clearing> registeredClearing;
PerRun<std::vector<const Clearing*>> clearings;

constexpr float kMargin = 10;
constexpr float kFade = 36;  // so far below it, or wholly, nothing is left

}  // namespace

float Clearing::Openness(const Region& onScreen, float scale) {
  const float thickness = std::min(onScreen.Size().x, onScreen.Size().y);
  float openness = 1;
  for (const Clearing* clearing : *clearings) {
    if (clearing->scale_ < clearing->Outgrows * scale) continue;
    const glm::vec2 below = clearing->taken_.Common(onScreen).Size();
    const float depth = std::min(below.x, below.y);
    if (depth <= 0) continue;
    const float hidden = depth / std::min(thickness, kFade * clearing->scale_);
    openness = std::min(openness, std::max(clearing->Leaves, 1 - hidden));
  }
  return openness;
}

void Clearing::Enter(RectScope& scope) {
  taken_ = scope.opacity > 0 ? scope.place.Around(Place().Own().Grown(kMargin)) : Region();
  scale_ = scope.place.Scale();
}

void Clearing::OnEnabled() {
  taken_ = {};
  clearings->push_back(this);
}

void Clearing::OnDisabled() {
  std::erase(*clearings, this);
}

}  // namespace engine
