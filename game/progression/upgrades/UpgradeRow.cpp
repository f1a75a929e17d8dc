#include "game/progression/upgrades/UpgradeRow.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/services/Localytics.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {

engine::FieldList<UpgradeRow> UpgradeRow::Fields() {
  return engine::Fields<&UpgradeRow::portraitImage, &UpgradeRow::portraitName,
                        &UpgradeRow::portraitAnimator>();
}

void UpgradeRow::ShowPortrait() {
  if (const auto* pictures = InGameDataManager::Instance()) portraitImage->Show(GetPortrait(*pictures));
}

void UpgradeRow::Celebrate() {
  if (portraitAnimator) portraitAnimator->Play("Bump");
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
  const float openTime = BasePopup::SecondsSinceClick();
  Localytics::Log_InteractWithPopUp("success", kLogSource, choice, "main_menu", 0, openTime, "none");
}

}  // namespace game
