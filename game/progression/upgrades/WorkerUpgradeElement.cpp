#include "game/progression/upgrades/WorkerUpgradeElement.h"

#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/AdsManager.h"
#include "game/ads/RvButtonUI.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/HireHint.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/HRWorkerController.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<WorkerUpgradeElement> registeredWorkerUpgradeElement;

constexpr float kSecondsToShow = 0.1f;  // until somebody new stands where he will be
constexpr float kSecondsToMeet = 1.4f;

}  // namespace

engine::FieldList<WorkerUpgradeElement> WorkerUpgradeElement::Fields() {
  return LevelTrackRow::Fields() +
         engine::Fields<&WorkerUpgradeElement::cashUnlockButton, &WorkerUpgradeElement::gemUnlockButton,
                        &WorkerUpgradeElement::rvUnlockButton, &WorkerUpgradeElement::cashUnlockPriceText,
                        &WorkerUpgradeElement::gemUnlockPriceText, &WorkerUpgradeElement::lockedText,
                        &WorkerUpgradeElement::lockedIcon, &WorkerUpgradeElement::hireHint>();
}

engine::HandlerList WorkerUpgradeElement::Handlers() {
  return LevelTrackRow::Handlers() +
         engine::Handlers<&WorkerUpgradeElement::OnCashHireClick, &WorkerUpgradeElement::OnGemHireClick,
                          &WorkerUpgradeElement::OnRVHireClick>();
}

void WorkerUpgradeElement::OnCreated() {
  EventCenter::RegisterEvent<OnHRSystemHireWorker, &WorkerUpgradeElement::OnHired>(this);
}

void WorkerUpgradeElement::Init(const Data& data) {
  workerData = data;
  Owner().Name = data->ID();  // so that each row can be told from the others
  Wording::Put(*portraitName, [data] { return data->GetLocalizeName(); });
  ShowPortrait();
  CheckIsUnlockedOrNot();
}

// ---- what it shows

// What can be hired next may have changed for all of them.
void WorkerUpgradeElement::OnHired() {
  if (workerData) CheckIsUnlockedOrNot();
}

void WorkerUpgradeElement::CheckIsUnlockedOrNot() {
  framework::BvDebug::LogFormat("CheckIsUnlockedOrNot for worker {0}, isNodeUnlock: {1}", workerData->ID(),
                                IsUnlocked());
  LevelTrackRow::CheckIsUnlockedOrNot();
  ShowHireButtons(!IsUnlocked());
  ShowWhatIsMissing();
  CheckAffordable();
}

// Or a player with enough money wonders why he can't hire.
void WorkerUpgradeElement::ShowWhatIsMissing() {
  lockedIcon->Icon = {workerData->canUnlock() ? "person" : "lock"};
  const auto node = workerData->MissingNode();
  const auto thing = node ? MapUnlockConfigTable::Instance().TryGetUnlockConfigData(*node) : nullptr;
  if (!thing) return Wording::Put(*lockedText, "UpgradeLocked_WorkerToHire");
  Wording::Put(*lockedText, [thing] {
    return LocalizationHelperBase::FormatText("UpgradeLocked_WorkerUntil", thing->DisplayName());
  });
}

void WorkerUpgradeElement::ShowHireButtons(bool isShown) {
  const bool isForMoney = workerData->UnlockPrice() >= 0;
  cashUnlockButton->Owner().SetActive(isShown && isForMoney);
  rvUnlockButton->Owner().SetActive(isShown && !isForMoney);
  gemUnlockButton->Owner().SetActive(isShown && workerData->UnlockPrice() != 0);  // nobody pays for a gift
  Wording::PutPrice(*cashUnlockPriceText, workerData->UnlockPrice());
  Wording::PutPrice(*gemUnlockPriceText, workerData->UnlockGemPrice());
}

void WorkerUpgradeElement::CheckAffordable() {
  LevelTrackRow::CheckAffordable();
  const bool canUnlock = workerData->canUnlock();
  cashUnlockButton->Interactable = canUnlock && IsOffered(CurrencyType::Money, workerData->UnlockPrice());
  gemUnlockButton->Interactable = canUnlock && IsOffered(CurrencyType::Gem, workerData->UnlockGemPrice());
  rvUnlockButton->SetInteractable(canUnlock && !IsLocked());
  hireHint->SetActive(cashUnlockButton->Interactable && HireHint::IsAbout(workerData->ID()));
}

// ---- hiring

void WorkerUpgradeElement::Hire(CurrencyType currency) {
  EventCenter::PostEvent<OnMenuSpendCashEvent>();
  if (IsUnlocked() || !workerData->canUnlock()) return;
  const int price = currency == CurrencyType::Gem ? workerData->UnlockGemPrice() : workerData->UnlockPrice();
  if (Sell("unlock", GetHireLogNames(), currency, price, [this] { UnlockWorker(); })) Celebrate();
}

void WorkerUpgradeElement::OnRVHireClick() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const LogNames names = GetHireLogNames();
  if (AdsManager::Instance().TakesTicket()) {
    Localytics::Log_LTVExpense(IAPLoggingState::Attempt, "hire_worker", names.name, CurrencyType::RvTicket, 1,
                               kLogSource);
  }
  SetPopupUsable(false);
  AdsManager::Instance().ShowRewardedVideoAd("Upgrade", "hire_worker", names.name,
                                             {this, [this](bool isEarned) {
                                                SetPopupUsable(true);
                                                if (!isEarned) return;
                                                LogSuccess(GetHireLogNames().choice);
                                                UnlockWorker();
                                                Celebrate();
                                              }});
}

// Unless the view has left the player for something else just before.
bool WorkerUpgradeElement::IsToBeMet() {
  const CameraPanManager* camera = CameraPanManager::Instance();
  return !camera || !camera->HasJustRidden();
}

// Nothing waits for him to come: his template may be missing.
void WorkerUpgradeElement::UnlockWorker() {
  const bool isToBeMet = IsToBeMet();
  engine::Component* root = framework::GlobalContext::Instance();
  const engine::Callback<> onSpawned(root, [root, worker = workerData] {
    framework::SceneObjectApi::DelayCallback(root, kSecondsToShow, [worker] {
      CameraPanManager* camera = CameraPanManager::Instance();
      if (!worker->WorkerInGame() || !camera) return;
      camera->ShowNews(&worker->WorkerInGame()->Owner(), kSecondsToMeet, {});
    });
  });
  HRSystemManager::Instance().UnlockWorker(workerData->ID(), isToBeMet ? onSpawned : engine::Callback<>());
  EventCenter::PostEvent<OnHireWorkerEvent>();
  UpgradePanel* panel = UpgradePanel::Instance();
  const bool isFirst = HRSystemManager::Instance().WorkerData().front() == workerData;
  if ((!isFirst && !isToBeMet) || !panel || !BasePopup::IsAnyPopupOpened()) return;
  panel->OnClickCloseButton();
  EventCenter::PostEvent<OnPopupClosedUnaskedEvent>();
}

void WorkerUpgradeElement::PressUpgrade() {
  if (IsUnlocked()) return LevelTrackRow::PressUpgrade();
  workerData->UnlockPrice() < 0 ? OnRVHireClick() : OnCashHireClick();
}

// ---- his levels

LevelTrackRow::Track WorkerUpgradeElement::GetTrack() const {
  return TrackOf(*workerData);
}

bool WorkerUpgradeElement::IsUnlocked() const {
  return workerData->IsUnlocked();
}

LevelTrackRow::LogNames WorkerUpgradeElement::GetLogNames() const {
  return {.type = "upgrade_worker",
          .name = "worker_" + workerData->ID(),
          .choice = "upgrade_worker_" + workerData->ID()};
}

LevelTrackRow::LogNames WorkerUpgradeElement::GetHireLogNames() const {
  return {.type = "unlock_worker",
          .name = "worker_" + workerData->ID(),
          .choice = "unlock_worker_" + workerData->ID()};
}

void WorkerUpgradeElement::RaiseLevel() {
  SaveDataManager::Instance().IncrementUpgradeCounts(PlayerPrefsProperties::CurrentMap());
  HRSystemManager::Instance().UpgradeWorker(workerData->ID());
}

engine::SceneObject* WorkerUpgradeElement::Target() const {
  return workerData->WorkerInGame() ? &workerData->WorkerInGame()->Owner() : nullptr;
}

engine::IconRef WorkerUpgradeElement::GetPortrait(const InGameDataManager&) const {
  return HRSystemManager::GetWorkerImage(workerData->AppearanceType());
}

}  // namespace game
