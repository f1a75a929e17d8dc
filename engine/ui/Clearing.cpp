#include "engine/ui/Clearing.h"

#include "engine/base/PerRun.h"

namespace engine {
namespace {

const Registered<Clearing> registeredClearing;
PerRun<std::vector<const Clearing*>> clearings;

constexpr float kMargin = 10;
constexpr float kFade = 36;  // so far below it, nothing is left

}  // namespace

float Clearing::Openness(const Region& onScreen) {
  float openness = 1;
  for (const Clearing* clearing : *clearings) {
    const glm::vec2 below = clearing->taken_.Common(onScreen).Size();
    const float depth = std::min(below.x, below.y);
    if (depth > 0) openness = std::min(openness, std::max(clearing->Leaves, 1 - depth / clearing->fade_));
  }
  return openness;
}

void Clearing::Enter(RectScope& scope) {
  taken_ = scope.opacity > 0 ? scope.place.Around(Place().Own().Grown(kMargin)) : Region();
  fade_ = kFade * scope.place.Scale();
}

void Clearing::OnEnabled() {
  taken_ = {};
  clearings->push_back(this);
}

void Clearing::OnDisabled() {
  std::erase(*clearings, this);
}

}  // namespace engine
