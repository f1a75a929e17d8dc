#include "game/stage/GrowthWave.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/picture/Model.h"
#include "engine/scene/Time.h"

namespace game {
namespace {

constexpr float kUnitsPerSecond = 16;
constexpr float kSeconds = 0.45f;

struct Piece {
  engine::Ref<engine::SceneObject> object;
  glm::vec3 fullScale;
  float start;
};

void Show(const Piece& piece, float elapsed) {
  static const engine::Curve size{{0, 0.01f}, {0.45f, 1.12f}, {0.75f, 0.97f}, {1, 1}};
  const float part = std::clamp((elapsed - piece.start) / kSeconds, 0.0f, 1.0f);
  if (piece.object) piece.object->SetLocalScale(piece.fullScale * size.At(part));
}

}  // namespace

engine::FrameTask GrowInWave(engine::Ref<engine::SceneObject> whole, glm::vec3 start) {
  std::vector<Piece> pieces;
  if (!whole) co_return;
  for (engine::SceneObject* child : whole->Children()) {
    if (!child->Find<engine::Model>()) continue;
    pieces.push_back({child, child->LocalScale(), glm::distance(child->Position(), start) / kUnitsPerSecond});
  }
  if (pieces.empty()) co_return;
  const float first = std::ranges::min(pieces, {}, &Piece::start).start;
  const float last = std::ranges::max(pieces, {}, &Piece::start).start + kSeconds;
  for (float elapsed = first; elapsed < last; elapsed += engine::Time::Delta()) {
    for (const Piece& piece : pieces) Show(piece, elapsed);
    co_await engine::NextFrame();
  }
  for (const Piece& piece : pieces) Show(piece, last);
}

}  // namespace game
