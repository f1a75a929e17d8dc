/*
 * Records position, visuals and the first visual's opacity once, when created.
 */
#include "game/stage/FadingObject.h"

namespace game {
namespace {

const engine::Registered<FadingObject> registeredFadingObject;

}  // namespace

void FadingObject::OnCreated() {
  Position = Owner().Position();
  if (Renderers.empty()) {
    for (engine::Visual* visual : Owner().FindAll<engine::Visual>(true)) Renderers.push_back(visual);
  }
  if (!Renderers.empty() && Renderers.front()) InitialAlpha = Renderers.front()->Alpha;
}

size_t FadingObject::GetHashCode() const {
  const std::hash<float> hash;
  // Shifts bind before ^, and only the position counts, as in operator==, so equal objects hash
  // alike.
  return hash(Position.x) ^ hash(Position.y) << 2 ^ hash(Position.z) >> 2;
}

}  // namespace game
