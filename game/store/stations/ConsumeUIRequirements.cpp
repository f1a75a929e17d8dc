#include "game/store/stations/ConsumeUIRequirements.h"

#include <algorithm>

#include "game/popups/UIManager.h"
#include "game/tables/UIConfigTable.h"

namespace game {
namespace {

const engine::Registered<ConsumeUIRequirements> registeredConsumeUIRequirements;

}  // namespace

void ConsumeUIRequirements::OnCreated() {
  const engine::Color background = UIManager::ParseColor(UIConfigTable::ConsumeUiBgColor());
  for (const auto& sprite : uiBackgroundSprites) {
    if (sprite) sprite->Tint = background;
  }
  uiTextFullColor = UIManager::ParseColor(UIConfigTable::ConsumeUiTextFullColor());
}

void ConsumeUIRequirements::SetUIForResourceNeed(int index, int itemId, int amount) {
  if (index < static_cast<int>(_proceedNeedUis.size())) _proceedNeedUis[index].Show(itemId, 0, amount);
}

void ConsumeUIRequirements::ChangeUIForAmount(int itemId, int amount) {
  const auto line = std::ranges::find(_proceedNeedUis, itemId, &ConsumeNeedUI::itemId);
  if (line == _proceedNeedUis.end()) return;
  line->SetAmount(amount);
  const bool isFull = amount == line->fullAmountNeed;
  if (line->textResourceNeed)
    line->textResourceNeed->Tint = isFull ? uiTextFullColor : engine::Color{1, 1, 1, 1};
}

void ConsumeUIRequirements::PlayAnim(bool isSizeUp) {
  for (ConsumeNeedUI& line : _proceedNeedUis) line.PlayAnim(isSizeUp);
}

}  // namespace game
