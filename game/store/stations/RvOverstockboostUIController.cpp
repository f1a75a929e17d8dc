#include "game/store/stations/RvOverstockboostUIController.h"

#include "framework/EventCenter.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/popups/BasePopup.h"
#include "game/stage/Occupation.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

const engine::Registered<RvOverstockboostUIController> registeredRvOverstockboostUIController;

constexpr float kFillSeconds = 2;

}  // namespace

engine::FieldList<RvOverstockboostUIController> RvOverstockboostUIController::Fields() {
  using Offer = RvOverstockboostUIController;
  return engine::Fields<&Offer::iconSprite, &Offer::fill, &Offer::timerText>();
}

void RvOverstockboostUIController::Init(int newItemId) {
  itemId = newItemId;
  if (iconSprite) iconSprite->itemId = itemId;
}

void RvOverstockboostUIController::ShowUI() {
  secondsLeft_ = RvBoosterConfigTable::OverstockBoostShowTime();
  ShowTime();
  if (fill) fill->Value = 0;
  Owner().SetActive(true);
}

void RvOverstockboostUIController::Hide() {
  Owner().SetActive(false);  // which ends the tasks
}

void RvOverstockboostUIController::ShowTime() {
  if (timerText) timerText->Text = TimeLeft::Clock(secondsLeft_);
}

void RvOverstockboostUIController::OnBecameVisible() {
  if (!showUIFrameTask) StartTask(showUIFrameTask, CountDown());
}

engine::FrameTask RvOverstockboostUIController::CountDown() {
  while (secondsLeft_ > 0) {
    co_await engine::Seconds(1);
    --secondsLeft_;
    ShowTime();
    framework::EventCenter::PostEvent(OnRvOverstockTimerUpdated{
        .ItemTypeId = itemId, .RemainTimeSpan = engine::TimeSpan::FromSeconds(secondsLeft_)});
  }
  Hide();
}

void RvOverstockboostUIController::OnPlayerEnter() {
  if (IsShowingUI() && !showPopupFrameTask) StartTask(showPopupFrameTask, Fill());
}

void RvOverstockboostUIController::OnPlayerExit() {
  StopTask(showPopupFrameTask);
  if (fill) fill->Value = 0;
}

// Whoever only runs across the shelf's field, by himself or not, or stops for a moment, in its corner or for
// cash, wants nothing.
bool RvOverstockboostUIController::IsPlayerWaiting() const {
  constexpr float kRightBefore = 3.5f;
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && !player->IsMoving() && !Occupation::IsAny() && player->GetInHandItemNum() == 0 &&
         glm::distance(player->Owner().Position(), Owner().Position()) < kRightBefore &&
         !PlayerStay::IsForCash();
}

// Whom a box holds there doesn't stand there for the next one.
engine::FrameTask RvOverstockboostUIController::Fill() {
  bool isHeld = false;
  for (float time = 0; time < kFillSeconds && !isHeld;
       time = IsPlayerWaiting() ? time + engine::Time::Delta() : 0) {
    if (fill) fill->Value = time / kFillSeconds;
    co_await engine::NextFrame();
    isHeld = BasePopup::LastThatHoldsPlayer();
  }
  if (fill) fill->Value = 0;
  if (isHeld) co_return;
  framework::EventCenter::PostEvent(OnOverstockWantedEvent{.ItemTypeId = itemId});
}

}  // namespace game
