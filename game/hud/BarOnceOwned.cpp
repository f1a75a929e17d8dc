/*
 * Shows the bar while the currency's amount is above 0 or a popup is open, checking every quarter
 * of a second and also whenever a currency update is posted.
 */
#include "game/hud/BarOnceOwned.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<BarOnceOwned> registeredBarOnceOwned;

constexpr double kSecondsBetweenChecks = 0.25;

}  // namespace

void BarOnceOwned::OnCreated() {
  framework::EventCenter::RegisterEvent<OnCurrencyUpdated, &BarOnceOwned::OnCurrencyChanged>(this);
}

void BarOnceOwned::OnEnabled() {
  StartTask(Watch());
}

engine::FrameTask BarOnceOwned::Watch() {
  // Update comes before the first wait, so the bar isn't left in its old state for a quarter of a
  // second.
  for (;; co_await engine::Seconds(kSecondsBetweenChecks)) Update();
}

void BarOnceOwned::Update() {
  bar->SetActive(Wallet::Of(Currency).Amount() > 0 || BasePopup::IsAnyPopupOpened());
}

}  // namespace game
