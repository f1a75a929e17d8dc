/*
 * Draws one line of a customer's wishes, a picture and a count such as "1/3". SetNeed starts it at
 * 0 in black, SetAmount moves the count on, and ResetUI clears the picture and the stored need.
 */
#include "game/store/CustomerNeedUI.h"

#include "engine/base/Text.h"

namespace game {
namespace {

const engine::Registered<CustomerNeedUI> registered;

}  // namespace

void CustomerNeedUI::SetNeed(int id, int fullAmount) {
  resourceId = id;
  fullAmountNeed = fullAmount;
  if (resourceSprite) resourceSprite->SetImage(id);
  if (textResourceNeed) textResourceNeed->Tint = {0, 0, 0, 1};
  // Black is passed as the full colour too, so a need of 0, which is full at once, stays black.
  SetAmount(0, {0, 0, 0, 1});
}

void CustomerNeedUI::SetAmount(int amount, const engine::Color& fullColor) {
  if (!textResourceNeed) return;
  textResourceNeed->Text = engine::Format("{0}/{1}", amount, fullAmountNeed);
  // Any other amount leaves the tint alone; SetNeed is what makes it black again.
  if (amount == fullAmountNeed) textResourceNeed->Tint = fullColor;
}

void CustomerNeedUI::ResetUI(const engine::Color& textColor) {
  CustomerNeedUIBase::ResetUI(textColor);
  if (resourceSprite) resourceSprite->SetImage(-1);
  if (textResourceNeed) textResourceNeed->Tint = textColor;
}

}  // namespace game
