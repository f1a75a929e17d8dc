#include "game/store/ConsumeNeedUI.h"

namespace game {

void ConsumeNeedUI::SetImage(int) {}
void ConsumeNeedUI::ReleaseImage() {}

}  // namespace game
