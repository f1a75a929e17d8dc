#include "engine/walk/Area.h"

#include "engine/walk/Areas.h"
#include "engine/walk/Body.h"

namespace engine {
namespace {

const Registered<Area> area;
const Registered<Body> body;

}  // namespace

void Area::OnEnabled() {
  Areas::Join(*this);
}

void Area::OnDisabled() {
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
