#include "game/ads/RvButtonGroup.h"

#include "game/ads/AdsManager.h"

namespace game {
namespace {

const engine::Registered<RvButtonGroup> registeredRvButtonGroup;

}  // namespace

engine::FieldList<RvButtonGroup> RvButtonGroup::Fields() {
  return engine::Fields<&RvButtonGroup::skipItOrGemButton, &RvButtonGroup::rvButton,
                        &RvButtonGroup::canvasGroup>();
}

void RvButtonGroup::SetEnable(bool isEnable) {
  skipItOrGemButton->SetButtonEnable(isEnable);
  rvButton->SetEnable(isEnable);
}

void RvButtonGroup::OnEnabled() {
  rvButton->Owner().SetActive(!AdsManager::Instance().RvToggleOffOrLED());
}

}  // namespace game
