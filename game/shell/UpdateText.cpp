#include "game/shell/UpdateText.h"

namespace game {
namespace {

const engine::Registered<UpdateText> registered;

}  // namespace

void UpdateText::UpdateUI() {
  Show(FindText(stringKey));
}

}  // namespace game
