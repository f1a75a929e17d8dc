/*
 * Shows one need as a picture and a count. SetNeed stores the new need at once but may put off
 * drawing it, so that a line just completed stays visible for 0.7 seconds.
 */
#include "game/store/people/CustomerNeedUI.h"

#include "engine/base/Text.h"

namespace game {
namespace {

const engine::Registered<CustomerNeedUI> registeredCustomerNeedUI;

constexpr engine::Color kBlack{0, 0, 0, 1};
constexpr float kSecondsComplete = 0.7f;

}  // namespace

void CustomerNeedUI::SetNeed(int id, int fullAmount) {
  resourceId = id;
  fullAmountNeed = fullAmount;
  // A change is already waiting. It reads the two fields when it runs, so it will show the newest
  // need.
  if (change_) return;
  if (isComplete_) StartTask(change_, ShowNeedLater());
  if (!change_) ShowNeed();
}

engine::FrameTask CustomerNeedUI::ShowNeedLater() {
  co_await engine::Seconds(kSecondsComplete);
  ShowNeed();
}

void CustomerNeedUI::ShowNeed() {
  isComplete_ = false;
  if (resourceSprite) resourceSprite->SetImage(resourceId);
  if (textResourceNeed) textResourceNeed->Tint = kBlack;
  SetAmount(0, kBlack);
}

void CustomerNeedUI::SetAmount(int amount, const engine::Color& fullColor) {
  // Set before the label is checked, so completion is also known without a label.
  isComplete_ = amount == fullAmountNeed;
  if (!textResourceNeed) return;
  textResourceNeed->Text = engine::Format("{0}/{1}", amount, fullAmountNeed);
  if (isComplete_) textResourceNeed->Tint = fullColor;
}

void CustomerNeedUI::ResetUI(const engine::Color& textColor) {
  CustomerNeedUIBase::ResetUI(textColor);
  if (resourceSprite) resourceSprite->SetImage(-1);
  if (textResourceNeed) textResourceNeed->Tint = textColor;
}

// The next customer's need is shown at once.
void CustomerNeedUI::OnDisabled() {
  isComplete_ = false;
}

}  // namespace game
