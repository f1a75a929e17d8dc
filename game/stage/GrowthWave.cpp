#include "game/stage/GrowthWave.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/picture/Model.h"
#include "engine/scene/Time.h"
#include "engine/walk/Wall.h"

namespace game {
namespace {

constexpr float kUnitsPerSecond = 16;
constexpr float kSeconds = 0.45f;

struct Piece {
  engine::Ref<engine::SceneObject> object;
  glm::vec3 fullScale;
  glm::vec3 place;
  float start;

  // From 0 to 1.
  float PartAt(float elapsed) const { return std::clamp((elapsed - start) / kSeconds, 0.0f, 1.0f); }
};

Piece MakePiece(engine::SceneObject& object, const glm::vec3& start) {
  return {&object, object.LocalScale(), object.LocalPosition(),
          glm::distance(object.Position(), start) / kUnitsPerSecond};
}

// All that can be seen of it, or itself where it is a single thing.
std::vector<Piece> PiecesOf(engine::SceneObject& whole, const glm::vec3& start) {
  std::vector<Piece> pieces;
  for (engine::SceneObject* child : whole.Children()) {
    if (child->Find<engine::Model>()) pieces.push_back(MakePiece(*child, start));
  }
  if (pieces.empty() && whole.Find<engine::Model>()) pieces.push_back(MakePiece(whole, start));
  return pieces;
}

// Long things keep their length, and with it what people bump into.
void Grow(const Piece& piece, float elapsed) {
  static const engine::Curve size{{0, 0.01f}, {0.45f, 1.12f}, {0.75f, 0.97f}, {1, 1}};
  if (!piece.object) return;
  const float part = size.At(piece.PartAt(elapsed));
  const bool isWall = piece.object->Find<engine::Wall>();
  piece.object->SetLocalScale(piece.fullScale * (isWall ? glm::vec3(1, part, 1) : glm::vec3(part)));
}

void Leave(const Piece& piece, float elapsed) {
  static const engine::Curve size{{0, 1}, {0.2f, 0.86f}, {0.45f, 1.1f}, {1, 0.01f}};
  static const engine::Curve height{{0, 0}, {0.2f, 0}, {0.55f, 2.2f}, {1, 0}};
  if (!piece.object) return;
  const float part = piece.PartAt(elapsed);
  piece.object->SetLocalScale(piece.fullScale * size.At(part));
  piece.object->SetLocalPosition(piece.place + glm::vec3(0, height.At(part), 0));
}

engine::FrameTask MoveInWave(std::vector<Piece> pieces, void (*move)(const Piece&, float)) {
  if (pieces.empty()) co_return;
  const float first = std::ranges::min(pieces, {}, &Piece::start).start;
  const float last = std::ranges::max(pieces, {}, &Piece::start).start + kSeconds;
  for (float elapsed = first; elapsed < last; elapsed += engine::Time::Delta()) {
    for (const Piece& piece : pieces) move(piece, elapsed);
    co_await engine::NextFrame();
  }
  for (const Piece& piece : pieces) move(piece, last);
}

}  // namespace

engine::FrameTask GrowInWave(engine::Ref<engine::SceneObject> whole, glm::vec3 start) {
  if (whole) co_await MoveInWave(PiecesOf(*whole, start), &Grow);
}

engine::FrameTask LeaveInWave(engine::Ref<engine::SceneObject> whole, glm::vec3 start) {
  if (!whole) co_return;
  if (auto* wall = whole->Find<engine::Wall>()) engine::SceneObject::Destroy(*wall);
  std::vector<Piece> pieces = PiecesOf(*whole, start);
  // The ground below them is covered by the new one at once.
  std::erase_if(pieces, [](const Piece& piece) {
    const bool isGround = !piece.object->Find<engine::Model>()->CastsShadow;
    if (isGround) piece.object->SetActive(false);
    return isGround;
  });
  co_await MoveInWave(std::move(pieces), &Leave);
  if (whole) whole->Destroy();
}

}  // namespace game
