#include "game/store/ProcessorArea.h"

namespace game {

void ProcessorArea::SetResourceProcessor(ResourceProcessor&) {}
void ProcessorArea::PlayAreaAnimation(bool) {}
void ProcessorArea::OnAreaEntered(engine::Body&) {}
void ProcessorArea::OnAreaLeft(engine::Body&) {}

}  // namespace game
