/*
 * Gives arcDegrees, negated unless curveUp is set, and 0 for objects without a running TextArc.
 */
#include "engine/ui/TextArc.h"

namespace engine {
namespace {

const Registered<TextArc> registeredTextArc;

}  // namespace

float TextArc::Of(const SceneObject& object) {
  const auto* arc = object.Find<TextArc>();
  if (!arc || !arc->IsRunning()) return 0;
  return arc->curveUp ? arc->arcDegrees : -arc->arcDegrees;
}

}  // namespace engine
