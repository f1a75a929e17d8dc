/*
 * Signs areas and bodies on and off with Areas as they are switched on, switched off or destroyed,
 * and finds where to stand for a thing.
 */
#include "engine/walk/Area.h"

#include "engine/walk/Areas.h"
#include "engine/walk/Body.h"

namespace engine {
namespace {

const Registered<Area> area;
const Registered<Body> body;

}  // namespace

glm::vec3 Area::PlaceFor(const SceneObject& thing) {
  const auto* area = thing.Find<Area>();
  if (!area) return thing.Position();
  const glm::vec2 middle = area->GetFootprint().centre;
  return {middle.x, thing.Position().y, middle.y};
}

void Area::OnEnabled() {
  Areas::Join(*this);
}

void Area::OnDisabled() {
  // Dropped without telling anybody; whoever is still inside when it is switched on again
  // therefore enters anew.
  visitors_.clear();
  Areas::Leave(*this);
}

void Body::OnEnabled() {
  Areas::Join(*this);
}

void Body::OnDisabled() {
  Areas::Leave(*this);
}

void Body::OnDestroyed() {
  Areas::Bury(*this);
}

}  // namespace engine
