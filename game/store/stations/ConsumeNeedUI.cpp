#include "game/store/stations/ConsumeNeedUI.h"

#include "engine/base/Text.h"
#include "engine/motion/Animator.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

engine::Animator* FindAnimator(const engine::Ref<engine::SceneObject>& sign) {
  return sign ? sign->Find<engine::Animator>() : nullptr;
}

}  // namespace

void ConsumeNeedUI::Show(int newItemId, int amount, int fullAmount) {
  itemId = newItemId;
  fullAmountNeed = fullAmount;
  if (needRootObject) needRootObject->SetActive(true);
  if (resourceImage) resourceImage->SetImage(itemId);
  SetAmount(amount);
}

void ConsumeNeedUI::SetAmount(int amount) {
  if (textResourceNeed) textResourceNeed->Text = engine::Format("{0}/{1}", amount, fullAmountNeed);
  auto* animator = FindAnimator(needRootObject);
  if (animator && fullAmountNeed > 0)
    animator->SetFloat("Fill", static_cast<float>(amount) / static_cast<float>(fullAmountNeed));
}

void ConsumeNeedUI::PlayAnim(bool isSizeUp) {
  auto* animator = FindAnimator(needRootObject);
  if (animator && !WeakDevice::Is()) animator->SetBool("SizeUp", isSizeUp);
}

void ConsumeNeedUI::Refuse() {
  if (auto* animator = FindAnimator(needRootObject)) animator->Play("Refusing");
}

}  // namespace game
