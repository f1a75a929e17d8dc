/*
 * Takes the calls about needs, amounts and animation with empty bodies, so they leave the state as
 * it is.
 */
#include "game/store/ConsumeUIRequirements.h"

namespace game {

void ConsumeUIRequirements::SetUIForResourceNeed(int, int, int) {}
void ConsumeUIRequirements::ChangeUIForAmount(int, int) {}
void ConsumeUIRequirements::PlayAnim(bool) {}
void ConsumeUIRequirements::OnCreated() {}
void ConsumeUIRequirements::OnDestroyed() {}

}  // namespace game
