#include "game/store/ConsumeNeedUI.h"

#include "engine/base/Text.h"

namespace game {

void ConsumeNeedUI::Show(int newItemId, int amount, int fullAmount) {
  itemId = newItemId;
  fullAmountNeed = fullAmount;
  if (needRootObject) needRootObject->SetActive(true);
  if (resourceImage) resourceImage->SetImage(itemId);
  SetAmount(amount);
}

void ConsumeNeedUI::SetAmount(int amount) {
  if (textResourceNeed) textResourceNeed->Text = engine::Format("{0}/{1}", amount, fullAmountNeed);
}

}  // namespace game
