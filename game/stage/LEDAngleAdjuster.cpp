#include "game/stage/LEDAngleAdjuster.h"

#include "engine/base/WrittenTypes.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<LEDAngleAdjuster> registeredLEDAngleAdjuster;

}  // namespace

engine::FieldList<LEDAngleAdjuster> LEDAngleAdjuster::Fields() {
  return engine::Fields<&LEDAngleAdjuster::adjustingTransform, &LEDAngleAdjuster::angles>();
}

void LEDAngleAdjuster::OnStart() {
  if (adjustingTransform && WeakDevice::Is()) adjustingTransform->SetLocalAngles(angles);
}

}  // namespace game
