#include "game/hud/UpgradeCountUI.h"

#include "game/popups/BasePopup.h"
#include "game/progression/AffordableUpgrades.h"
#include "game/progression/HireHint.h"

namespace game {
namespace {

const engine::Registered<UpgradeCountUI> registeredUpgradeCountUI;

constexpr double kSecondsBetweenLooks = 0.5;

}  // namespace

void UpgradeCountUI::OnEnabled() {
  nextLook_ = 0;
  StartTask(PointAtHelpers());
}

void UpgradeCountUI::OnSeen() {
  if (engine::Time::Now() < nextLook_) return;
  nextLook_ = engine::Time::Now() + kSecondsBetweenLooks;
  const int count = AffordableUpgrades::Count();
  redDot->SetActive(count > 0);
  numberText->Text = std::to_string(count);
}

engine::FrameTask UpgradeCountUI::PointAtHelpers() {
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    hireHint->SetActive(!BasePopup::IsAnyPopupOpened() && HireHint::Wait(kSecondsBetweenLooks));
  }
}

}  // namespace game
