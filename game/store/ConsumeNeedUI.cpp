/*
 * Shows one good as an icon and a count such as "2/5". Show stores the full amount that SetAmount
 * writes behind the slash, so it has to come first. Parts that are not set are skipped.
 */
#include "game/store/ConsumeNeedUI.h"

#include "engine/base/Text.h"
#include "engine/motion/Animator.h"
#include "game/ads/AdsManager.h"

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

void ConsumeNeedUI::PlayAnim(bool isSizeUp) {
  auto* animator = needRootObject ? needRootObject->Find<engine::Animator>() : nullptr;
  // Where IsLED() is true the sign keeps still.
  if (animator && !AdsManager::Instance().IsLED()) animator->SetBool("SizeUp", isSizeUp);
}

}  // namespace game
