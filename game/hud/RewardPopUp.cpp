#include "game/hud/RewardPopUp.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<RewardPopUp> registeredRewardPopUp;

}  // namespace

void RewardPopUp::ShowStartUpMoney(int money, engine::Callback<> onClose) {
  moneyText->Text = engine::Format("{0:N0}", money);
  Show(startUpMoneyRewardObj, std::move(onClose));
}

void RewardPopUp::ShowPreRegReward(std::optional<int>) {
  Show(preRegRewardObj, {});
}

void RewardPopUp::ShowUnlockTownMap(engine::Callback<> onClose) {
  Show(unlockTownMapObj, std::move(onClose));
}

void RewardPopUp::Show(const engine::Ref<engine::SceneObject>& layout, engine::Callback<> onClose) {
  for (const auto& any : {preRegRewardObj, startUpMoneyRewardObj, unlockTownMapObj}) {
    any->SetActive(any == layout);
  }
  ShowPopUp({}, std::move(onClose));
  framework::EventCenter::PostEvent<OnClaimItemEvent>();
}

}  // namespace game
