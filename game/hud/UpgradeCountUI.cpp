#include "game/hud/UpgradeCountUI.h"

#include "game/progression/AffordableUpgrades.h"

namespace game {
namespace {

const engine::Registered<UpgradeCountUI> registeredUpgradeCountUI;

constexpr double kSecondsBetweenLooks = 0.5;

}  // namespace

void UpgradeCountUI::OnEnabled() {
  StartTask(Watch());
}

engine::FrameTask UpgradeCountUI::Watch() {
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const int count = AffordableUpgrades::Count();
    redDot->SetActive(count > 0);
    numberText->Text = std::to_string(count);
    hireHint->SetActive(AffordableUpgrades::IsFirstHire());
  }
}

}  // namespace game
