#include "game/town/IdleIncomePanel.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

const engine::Registered<IdleIncomePanel> registeredIdleIncomePanel;
engine::PerRun<bool> wasShown;

}  // namespace

bool IdleIncomePanel::IsFirstTimeShowing() {
  return !*wasShown;
}

void IdleIncomePanel::SetShown() {
  *wasShown = true;
}

}  // namespace game
