/*
 * Draws one store on the town's map as open or locked and keeps the cash that it has earned up to
 * date. InitUI sets the picture and hides the extras; UpdateUi then chooses between the player's
 * mark and the cash ring. The ring is filled by a task that looks again at intervals, and that
 * starts anew when this store's income is collected. A tap is handed on to TownMapManager with
 * StoreIndex.
 */
#include "game/town/TownMapStoreUIController.h"

#include <cmath>

#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/progression/IncomeUtility.h"
#include "game/progression/ProgressionProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/terms/WeakDevice.h"
#include "game/town/TownMapManager.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

using Marker = TownMapStoreUIController;

const engine::Registered<Marker> registeredMarker;

constexpr float kSecondsBetweenLooks = 60;

}  // namespace

engine::FieldList<Marker> Marker::Fields() {
  return engine::Fields<&Marker::storeName, &Marker::scrollViewPos, &Marker::zoomInPos, &Marker::storeImage,
                        &Marker::unlockedSprite, &Marker::lockedSprite, &Marker::youAreHereObj,
                        &Marker::lockedObj, &Marker::timerController, &Marker::storeIconAnimator,
                        &Marker::particleAnimator, &Marker::button, &Marker::canvasGroup>();
}

engine::HandlerList Marker::Handlers() {
  return engine::Handlers<&Marker::OnClickStoreButton>();
}

void Marker::InitUI() {
  const bool isOpen = TownStore::IsOpen(storeName);
  storeImage->Show(isOpen ? unlockedSprite : lockedSprite);
  button->Interactable = isOpen;
  lockedObj->SetActive(!isOpen);
  DisableAllUI();
  // The store named by UnlockingStore is already open, but keeps its mark and ring hidden here.
  if (isOpen && PlayerPrefsProperties::UnlockingStore() != storeName) UpdateUi();
}

void Marker::UpdateUi() {
  const bool isHere = storeName == PlayerPrefsProperties::CurrentMap();
  // With a limit below 1 there is no whole coin to wait for, so such a store gets no ring, and
  // neither does the one the player is in.
  const bool hasTimer = !isHere && IncomeUtility::GetLimitIncome(storeName) >= 1;
  youAreHereObj->SetActive(isHere);
  timerController->Owner().SetActive(hasTimer);
  if (!hasTimer) return;
  StartUpdateTimer();
  framework::EventCenter::RegisterEvent<OnCollectIdleIncome, &Marker::OnCollected>(this);
}

void Marker::DisableAllUI() {
  youAreHereObj->SetActive(false);
  timerController->Owner().SetActive(false);
}

void Marker::PlayUnlockAnimation() {
  DisableAllUI();
  // A weak device still gets the mark and the ring hidden, but neither particles nor motion.
  if (WeakDevice::Is()) return;
  particleAnimator->SetActive(true);
  storeIconAnimator->Play("StoreUnlock");
}

// ---- what it has earned

void Marker::StartUpdateTimer() {
  // The old task goes first, so that two never write to the same ring. The new one reads the
  // progress before its first wait, so a collection needn't wait out the minute.
  StopTask(updateProgressFrameTask);
  StartTask(updateProgressFrameTask, UpdateProgress());
}

engine::FrameTask Marker::UpdateProgress() {
  const auto limit = static_cast<float>(IncomeUtility::GetLimitIncome(storeName));
  // The wait stands in the loop's step, so the first values are shown before it. With a limit of
  // 200 and a progress of 0.333 the label gets 66.6 rounded, 67. At a progress of 1 the task ends
  // after one more wait, and StartUpdateTimer has to start it again.
  for (float progress = 0; progress < 1; co_await engine::RealSeconds(kSecondsBetweenLooks)) {
    progress = IncomeUtility::GetRechargeProgress(storeName);
    timerController->SetCashValue(static_cast<int>(std::nearbyint(progress * limit)));
    timerController->SetTimerFill(progress);
  }
}

void Marker::OnCollected(OnCollectIdleIncome& event) {
  // The event comes for other stores too, and their rings are left alone.
  if (event.MapName == storeName) StartUpdateTimer();
}

// ---- touches

void Marker::OnClickStoreButton() {
  if (auto* town = TownMapManager::Instance()) town->SelectStore(StoreIndex);
}

// Not by making it uninteractable, which would turn the house grey.
void Marker::SetEnable(bool isEnabled) {
  canvasGroup->BlocksTouches = isEnabled;
}

}  // namespace game
