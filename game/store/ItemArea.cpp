/*
 * Accepts a station and the area's visitors without acting on them.
 */
#include "game/store/ItemArea.h"

namespace game {

void ItemArea::Init(ResourceProcessor&) {}
void ItemArea::OnAreaEntered(engine::Body&) {}
void ItemArea::OnAreaLeft(engine::Body&) {}

}  // namespace game
