/*
 * Shows the sign's amount and its icon for a ticket or a video, and lets it grow when the player
 * comes. ScaleUp also keeps it from fading until ResetScale, which brings back its full size at
 * once.
 */
#include "game/boosts/ATMCanvasController.h"

#include "engine/base/Text.h"
#include "engine/ui/WorldCanvas.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/save/SaveEvents.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<ATMCanvasController> registeredATMCanvasController;

constexpr float SCALE_UP_TIME = 0.5f;

// Buttons may hide the sign of a machine that he passes, but not of the one that he stands at.
void SetFading(const engine::Component& sign, bool fades) {
  if (auto* canvas = sign.Owner().Find<engine::WorldCanvas>()) canvas->Fades = fades;
}

}  // namespace

engine::FieldList<ATMCanvasController> ATMCanvasController::Fields() {
  using C = ATMCanvasController;
  return engine::Fields<&C::scaleUpCurve, &C::cashLabel, &C::timerFill, &C::rvIconObj, &C::rvTicketObj>();
}

void ATMCanvasController::OnStart() {
  CheckAndShowPaymentMethodIcon();
  framework::EventCenter::RegisterEvent<OnSwitchPaymentMethod,
                                        &ATMCanvasController::CheckAndShowPaymentMethodIcon>(this);
}

void ATMCanvasController::ScaleUp() {
  SetFading(*this, false);
  // It may be called again while he stands there; a growth that is under way goes on undisturbed.
  // On a weak device the size stays as it is.
  if (!scaleUpFrameTask && IsRunning() && !WeakDevice::Is()) StartTask(scaleUpFrameTask, Grow());
}

engine::FrameTask ATMCanvasController::Grow() {
  for (float time = 0; time < SCALE_UP_TIME;) {
    co_await engine::NextFrame();
    time += engine::Time::Delta();
    // After 0.25 seconds the curve is asked at 0.5. The last frame may ask for slightly more than
    // 1.
    Owner().SetLocalScale(glm::vec3(scaleUpCurve.At(time / SCALE_UP_TIME)));
  }
}

void ATMCanvasController::ResetScale() {
  SetFading(*this, true);
  // Stopped before the size is set, or the next frame of the growth would overwrite it.
  StopTask(scaleUpFrameTask);
  Owner().SetLocalScale(glm::vec3(1));
}

void ATMCanvasController::CheckAndShowPaymentMethodIcon() {
  // One ticket is enough for the ticket's icon.
  const bool isTicket =
      Wallet::Of(CurrencyType::RvTicket).Has(1) || AdsManager::Instance().RvToggleOffOrLED();
  rvTicketObj->SetActive(isTicket);
  rvIconObj->SetActive(!isTicket);
}

void ATMCanvasController::UpdateMoney(int money) {
  cashLabel->Text = engine::Format("+ {0:N0}", money);
}

}  // namespace game
