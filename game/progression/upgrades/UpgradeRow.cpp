#include "game/progression/upgrades/UpgradeRow.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/ValueManager.h"

namespace game {

engine::FieldList<UpgradeRow> UpgradeRow::Fields() {
  return engine::Fields<&UpgradeRow::portraitImage, &UpgradeRow::portraitName,
                        &UpgradeRow::portraitAnimator>();
}

void UpgradeRow::ShowPortrait() {
  portraitImage->SetEnabled(false);
  InGameDataManager* pictures = InGameDataManager::Instance();
  if (!pictures || std::exchange(hasPortrait_, true)) return;
  GetPortrait(*pictures, {this, [this](const engine::Loaded<engine::Icon>& portrait) {
                            if (!portrait || !portraitImage) return;
                            portrait->ShowOn(*portraitImage);
                            portraitImage->SetEnabled(true);
                          }});
}

void UpgradeRow::Celebrate() {
  if (portraitAnimator) portraitAnimator->Play("Bump");
}

void UpgradeRow::OnDestroyed() {
  InGameDataManager* pictures = InGameDataManager::Instance();
  if (pictures && hasPortrait_) ReleasePortrait(*pictures);
}

std::string UpgradeRow::LocalizedName(const std::string& nameKey) {
  const size_t comma = nameKey.find(',');
  if (comma == std::string::npos) return LocalizationHelperBase::GetText(nameKey);
  return LocalizationHelperBase::FormatText(nameKey.substr(0, comma),
                                            engine::Trim(std::string_view(nameKey).substr(comma + 1)));
}

void UpgradeRow::LockAllButtons(bool isLock) {
  isLocked_ = isLock;
  CheckAffordable();
}

void UpgradeRow::SetPopupUsable(bool isUsable) {
  framework::EventCenter::PostEvent(SetPopupCanvasInteractableEvent{.IsInteractable = isUsable});
}

int UpgradeRow::Balance(CurrencyType currency) {
  const SaveDataManager& player = SaveDataManager::Instance();
  switch (currency) {
    case CurrencyType::Gem: return player.CurrentGem();
    case CurrencyType::RvTicket: return player.CurrentRvTicket();
    case CurrencyType::Energy: return LiveEventManager::Instance().TotalEnergy();
    default: return player.CurrentMoney();
  }
}

void UpgradeRow::Pay(CurrencyType currency, int price) {
  ValueManager* purse = ValueManager::Instance();
  if (price <= 0 || !purse) return;
  switch (currency) {
    case CurrencyType::Gem: return purse->ChangeGemAmount(-price);
    case CurrencyType::RvTicket: return purse->ChangeRvTicketAmount(-price);
    case CurrencyType::Energy: return LiveEventManager::Instance().ChangeEnery(-price, true, true);
    default: return purse->ChangeMoneyAmount(-price);
  }
}

void UpgradeRow::ShowUpgraded(engine::SceneObject* target, engine::Callback<> callback) {
  CameraPanManager* camera = CameraPanManager::Instance();
  const bool isShown = EnableFeatureTable::EnableUpgradeCameraEvent() && !WeakDevice::Is() &&
                       !UpgradePanel::DebugDisableUpgradeAnimation();
  if (!isShown || !camera) {
    framework::EventCenter::PostEvent<OnUpgradeParticleShowEvent>();  // heard, where it isn't seen
    return callback();
  }
  camera->SetUpUpgradeCameraEnvet(target, std::move(callback));
}

void UpgradeRow::LogSuccess(const std::string& choice) {
  const float openTime = static_cast<float>(engine::Clock::RealSeconds()) - BasePopup::ClickOpenTime();
  Localytics::Log_InteractWithPopUp("success", "upgrade_panel", choice, "main_menu", 0, openTime, "none");
}

void UpgradeRow::LogPayment(IAPLoggingState state, const std::string& type, const std::string& name,
                            CurrencyType currency, int price) {
  Localytics::Log_LTVExpense(state, type, name, currency, price, "upgrade_panel",
                             state == IAPLoggingState::Fail ? "insufficient_balance" : "");
}

}  // namespace game
