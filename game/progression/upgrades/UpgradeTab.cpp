#include "game/progression/upgrades/UpgradeTab.h"

namespace game {

engine::FieldList<UpgradeTab> UpgradeTab::Fields() {
  return engine::Fields<&UpgradeTab::onButton, &UpgradeTab::offButton, &UpgradeTab::onSprite,
                        &UpgradeTab::offSprite>();
}

void UpgradeTab::OnEnabled() {
  if (onButton) onButton->Show(onSprite);
  if (offButton) offButton->Show(offSprite);
}

}  // namespace game
