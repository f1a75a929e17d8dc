/*
 * Sets what is seen of a pad: its texts, the icon of its currency, its tints and the plate that
 * fills up. It knows nothing of purses: callers hand it finished texts and the paid part from 0 to
 * 1. The plate's height is either set at once by ShowFill() or eased by the task that OnPaid()
 * starts, and a new value from either one ends the easing before it. Parts that aren't set are
 * passed over.
 */
#include "game/progression/UnlockPlotView.h"

#include "engine/base/Text.h"
#include "engine/motion/Animator.h"
#include "engine/ui/WorldCanvas.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/tables/UIConfigTable.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<UnlockPlotView> registeredUnlockPlotView;

constexpr engine::Color kNoMoneyTint{1, 0, 0, 1};
constexpr engine::Color kTint{1, 1, 1, 1};
constexpr float kStepSeconds = 0.15f;

void SetActive(const UnlockPlotView::Part& part, bool isActive) {
  if (part) part->SetActive(isActive);
}

void Write(const engine::Ref<engine::Label>& label, const std::string& text) {
  if (label) label->Text = text;
}

}  // namespace

engine::FieldList<UnlockPlotView> UnlockPlotView::Fields() {
  using V = UnlockPlotView;
  return engine::Fields<&V::look, &V::GroundPicImage, &V::GroundPic_Normal, &V::GroundPic_NoMoney, &V::panel,
                        &V::plotPic, &V::shakingAnimator, &V::rvFill, &V::nameText, &V::reqText,
                        &V::signAnimator, &V::needMoreCashPanel, &V::moneyIconObj, &V::rvIconObj,
                        &V::rvTicketIconObj, &V::gemIconObj, &V::energyIconObj, &V::hallPointCanvas,
                        &V::hallPointText, &V::payPlace>();
}

void UnlockPlotView::Show(bool isShown) {
  SetActive(look, isShown);
  if (panel) panel->Tint = panel->Tint.WithAlpha(UIConfigTable::UnlockableNodeUiAlpha());
}

void UnlockPlotView::ShowName(const std::string& name) {
  Write(nameText, name);
}

void UnlockPlotView::ShowRequirement(const std::string& requirement) {
  Write(reqText, requirement);
}

void UnlockPlotView::ShowIcon(const Part& shown) {
  for (const Part& icon : {moneyIconObj, rvIconObj, rvTicketIconObj, gemIconObj, energyIconObj}) {
    // Exactly the icons that refer to the same object as `shown` stay on, so an empty reference
    // turns them all off.
    SetActive(icon, icon == shown);
  }
}

void UnlockPlotView::ShowMedals(bool isShown, int medals) {
  SetActive(hallPointCanvas, isShown);
  Write(hallPointText, engine::Format("+{0}", medals));
}

void UnlockPlotView::NoEnoughMoneyCondition(bool isEntered) {
  SetActive(needMoreCashPanel, isEntered);
  // Only the sprite is switched off. Its object stays active, and can still be shaken below with
  // what lies on it.
  if (panel) panel->SetEnabled(!isEntered);
  if (plotPic) plotPic->Tint = isEntered ? kNoMoneyTint : kTint;
  if (GroundPicImage) GroundPicImage->Tint = isEntered ? GroundPic_NoMoney : GroundPic_Normal;
  if (!isEntered) return shakingAnimator.StopAnim();
  if (panel && !WeakDevice::Is()) shakingAnimator.StartAnim(panel->Owner());
}

void UnlockPlotView::KeepReadable(bool isPaidNow) {
  if (auto* sign = signAnimator ? signAnimator->Find<engine::WorldCanvas>() : nullptr)
    sign->Fades = !isPaidNow;
}

void UnlockPlotView::Call() {
  if (signAnimator) signAnimator->Play("Call");
  if (look) Beckoning::StartFlat(*look);
}

void UnlockPlotView::ShowFill(float part) {
  // An easing that still runs would overwrite the new height in the next frame.
  StopTask(fillFrameTask);
  if (rvFill) rvFill->SetLocalScale({1, part, 1});
}

void UnlockPlotView::OnPaid(float part) {
  if (signAnimator) signAnimator->Play("Bump");
  if (!rvFill) return;
  StopTask(fillFrameTask);
  StartTask(fillFrameTask, EaseFill(part));
}

engine::FrameTask UnlockPlotView::EaseFill(float to) {
  // Starts from the height now seen, so a step that cuts off the one before makes no jump. From
  // 0.2 to 0.4 the plate stands at 0.3 after 0.075 seconds.
  const float from = rvFill->LocalScale().y;
  for (float time = 0; time < kStepSeconds; time += engine::Time::Delta()) {
    rvFill->SetLocalScale({1, from + (to - from) * time / kStepSeconds, 1});
    co_await engine::NextFrame();
  }
  // The loop ends short of the goal, at whatever the last frame reached.
  rvFill->SetLocalScale({1, to, 1});
}

// Nobody pays, nor has a film begin, while his eyes are on something else.
engine::FrameTask UnlockPlotView::FillUp(float seconds) {
  // Each ShowFill() stops fillFrameTask, so this task must be kept in another handle or it would
  // stop itself. With 0 seconds the loop is skipped, and nothing is divided by zero.
  for (float passed = 0; passed < seconds;) {
    ShowFill(passed / seconds);
    co_await engine::NextFrame();
    if (!GameJoystick::IsTakenByGame()) passed += engine::Time::Delta();
  }
  ShowFill(1);
}

}  // namespace game
