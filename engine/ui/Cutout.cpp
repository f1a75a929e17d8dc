#include "engine/ui/Cutout.h"

namespace engine {
namespace {

const Registered<Cutout> registeredCutout;

}  // namespace

void Cutout::EnterBelow(RectScope& scope) {
  scope.clip = scope.clip.Common(scope.place.Around(Place().Own()));
}

}  // namespace engine
