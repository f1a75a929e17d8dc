/*
 * Lists no fields and does nothing at the start.
 */
#include "game/store/LEDAngleAdjuster.h"

namespace game {

engine::FieldList<LEDAngleAdjuster> LEDAngleAdjuster::Fields() {
  return {};
}
void LEDAngleAdjuster::OnStart() {}

}  // namespace game
