#include "engine/ui/Clearing.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/ui/Screen.h"
#include "engine/ui/WorldCanvas.h"

namespace engine {
namespace {

const Registered<Clearing> registeredClearing;
PerRun<std::vector<const Clearing*>> clearings;
PerRun<size_t> picture;

constexpr float kMargin = 10;
constexpr float kFade = 36;  // so far below it, or wholly, nothing is left

}  // namespace

void Clearing::BeginPicture() {
  ++*picture;
}

Region Clearing::Taken() const {
  return picture_ == *picture ? taken_ : Region();
}

float Clearing::OpennessBelow(const Region& cover, float coverScale, const Region& onScreen) {
  const float thickness = std::min(onScreen.Size().x, onScreen.Size().y);
  const glm::vec2 below = cover.Common(onScreen).Size();
  const float depth = std::min(below.x, below.y);
  return depth <= 0 ? 1 : std::max(0.0f, 1 - depth / std::min(thickness, kFade * coverScale));
}

float Clearing::Openness(const Region& onScreen, float scale) {
  float openness = 1;
  for (const Clearing* clearing : *clearings) {
    if (clearing->scale_ < clearing->Outgrows * scale) continue;
    const float below = OpennessBelow(clearing->Taken(), clearing->scale_, onScreen);
    openness = std::min(openness, std::max(clearing->Leaves, below));
  }
  return openness;
}

glm::vec2 Clearing::WayBeside(const Region& onScreen) {
  const float middle = Screen::Size().x / 2;
  float way = 0;
  for (const Clearing* clearing : *clearings) {
    const Region taken = clearing->Taken();
    const glm::vec2 below = taken.Common(onScreen).Size();
    const bool isAtEdge = taken.min.x > middle || taken.max.x < middle;
    if (!isAtEdge || clearing->Leaves > 0 || clearing->Outgrows > 0 || std::min(below.x, below.y) <= 0)
      continue;
    const float half = onScreen.Size().x / 2;  // further off it would name what stands there instead
    const float whole = std::clamp(
        taken.min.x > middle ? taken.min.x - onScreen.max.x : taken.max.x - onScreen.min.x, -half, half);
    const float part = std::min(1.0f, std::min(below.x, below.y) / (kFade * clearing->scale_));
    if (std::abs(whole * part) > std::abs(way)) way = whole * part;
  }
  return {way, 0};
}

std::vector<Region> Clearing::Windows() {
  std::vector<Region> windows;
  for (const Clearing* clearing : *clearings) {
    auto* canvas = clearing->Leaves > 0 ? clearing->Find<WorldCanvas>() : nullptr;
    const auto start = canvas ? canvas->Begin() : std::nullopt;
    if (start) windows.push_back(clearing->RegionIn(start->scope));
  }
  return windows;
}

Region Clearing::RegionIn(const RectScope& scope) const {
  return scope.place.Around(Place().Own().Grown(kMargin));
}

void Clearing::Enter(RectScope& scope) {
  taken_ = scope.opacity > 0 ? RegionIn(scope) : Region();
  scale_ = scope.place.Scale();
  picture_ = *picture;
}

void Clearing::OnEnabled() {
  taken_ = {};
  clearings->push_back(this);
}

void Clearing::OnDisabled() {
  std::erase(*clearings, this);
}

}  // namespace engine
