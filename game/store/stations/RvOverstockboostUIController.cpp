#include "game/store/stations/RvOverstockboostUIController.h"

#include "framework/EventCenter.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/store/StoreEvents.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

const engine::Registered<RvOverstockboostUIController> registeredRvOverstockboostUIController;

constexpr float kFillSeconds = 1;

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

engine::FrameTask RvOverstockboostUIController::Fill() {
  for (float time = 0; time < kFillSeconds; time += engine::Time::Delta()) {
    if (fill) fill->Value = time / kFillSeconds;
    co_await engine::NextFrame();
  }
  if (fill) fill->Value = 0;
  framework::EventCenter::PostEvent(OnOverstockWantedEvent{.ItemTypeId = itemId});
}

}  // namespace game
