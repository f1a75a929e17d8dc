#include "game/hud/UpgradeCountUI.h"

#include "game/progression/AffordableUpgrades.h"

namespace game {
namespace {

const engine::Registered<UpgradeCountUI> registeredUpgradeCountUI;

constexpr double kSecondsBetweenLooks = 0.5;
constexpr double kSecondsToHint = 20;  // whoever has not followed it by then doesn't want to

}  // namespace

void UpgradeCountUI::OnEnabled() {
  StartTask(Watch());
}

engine::FrameTask UpgradeCountUI::Watch() {
  for (double hinted = 0;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const int count = AffordableUpgrades::Count();
    redDot->SetActive(count > 0);
    numberText->Text = std::to_string(count);
    const bool isHinted = hinted < kSecondsToHint && AffordableUpgrades::IsFirstHire();
    if (isHinted) hinted += kSecondsBetweenLooks;
    hireHint->SetActive(isHinted);
  }
}

}  // namespace game
