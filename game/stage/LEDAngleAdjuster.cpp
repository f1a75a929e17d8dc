#include "game/stage/LEDAngleAdjuster.h"

#include "engine/base/WrittenTypes.h"
#include "game/ads/AdsManager.h"

namespace game {
namespace {

const engine::Registered<LEDAngleAdjuster> registeredLEDAngleAdjuster;

}  // namespace

engine::FieldList<LEDAngleAdjuster> LEDAngleAdjuster::Fields() {
  return engine::Fields<&LEDAngleAdjuster::adjustingTransform, &LEDAngleAdjuster::angles>();
}

void LEDAngleAdjuster::OnStart() {
  if (adjustingTransform && AdsManager::Instance().IsLED()) adjustingTransform->SetLocalAngles(angles);
}

}  // namespace game
