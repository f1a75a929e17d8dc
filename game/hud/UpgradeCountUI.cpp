#include "game/hud/UpgradeCountUI.h"

#include "game/popups/BasePopup.h"
#include "game/progression/AffordableUpgrades.h"

namespace game {
namespace {

const engine::Registered<UpgradeCountUI> registeredUpgradeCountUI;

constexpr double kSecondsBetweenLooks = 0.5;
constexpr double kSecondsBeforeHint = 1;  // the list may open by itself
constexpr double kSecondsBeforeNext = 30;
constexpr double kSecondsToHint = 20;  // whoever has not followed it by then doesn't want to

}  // namespace

void UpgradeCountUI::OnEnabled() {
  nextLook_ = hintDue_ = 0;
}

void UpgradeCountUI::OnSeen() {
  if (engine::Time::Now() < nextLook_) return;
  nextLook_ = engine::Time::Now() + kSecondsBetweenLooks;
  const int count = AffordableUpgrades::Count();
  redDot->SetActive(count > 0);
  numberText->Text = std::to_string(count);
  const auto hire = AffordableUpgrades::NextHire();
  if (hire && *hire != std::exchange(hintedFor_, *hire)) hintDue_ = 0;
  const double start = AffordableUpgrades::IsFirstHire() ? kSecondsBeforeHint : kSecondsBeforeNext;
  const bool isDue = hire && hintDue_ < start + kSecondsToHint && !BasePopup::IsAnyPopupOpened();
  hireHint->SetActive(isDue && hintDue_ >= start);
  if (isDue) hintDue_ += kSecondsBetweenLooks;
}

}  // namespace game
