#include "game/hud/UpgradeCountUI.h"

#include "game/progression/AffordableUpgrades.h"

namespace game {
namespace {

const engine::Registered<UpgradeCountUI> registeredUpgradeCountUI;

constexpr double kSecondsBetweenLooks = 0.5;
constexpr double kSecondsToHint = 20;  // whoever has not followed it by then doesn't want to

}  // namespace

void UpgradeCountUI::OnEnabled() {
  nextLook_ = hinted_ = 0;
}

void UpgradeCountUI::OnSeen() {
  if (engine::Time::Now() < nextLook_) return;
  nextLook_ = engine::Time::Now() + kSecondsBetweenLooks;
  const int count = AffordableUpgrades::Count();
  redDot->SetActive(count > 0);
  numberText->Text = std::to_string(count);
  const bool isHinted = hinted_ < kSecondsToHint && AffordableUpgrades::IsFirstHire();
  if (isHinted) hinted_ += kSecondsBetweenLooks;
  hireHint->SetActive(isHinted);
}

}  // namespace game
