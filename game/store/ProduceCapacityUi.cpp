#include "game/store/ProduceCapacityUi.h"

namespace game {

void ProduceCapacityUi::InitUi(int, int, int) {}
void ProduceCapacityUi::UpdateUi(int) {}
void ProduceCapacityUi::PlayAnim(bool) {}
void ProduceCapacityUi::OnStart() {}
void ProduceCapacityUi::OnDestroyed() {}

}  // namespace game
