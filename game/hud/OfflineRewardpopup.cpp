#include "game/hud/OfflineRewardpopup.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/ui/Group.h"
#include "framework/ServerTimeHelper.h"
#include "game/hud/Settings.h"
#include "game/popups/UIManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

const engine::Registered<OfflineRewardpopup> registeredOfflineRewardpopup;
engine::PerRun<bool> isLoginChecked;

void SetLayerVisible(const engine::Ref<engine::SceneObject>& layer, bool isVisible) {
  if (auto* group = layer->Find<engine::Group>()) group->Alpha = isVisible ? 1 : 0;
}

}  // namespace

void OfflineRewardpopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  rewardAmountText->Text =
      engine::Format("{0:N0}", IncomeUtility::GetCurrIncome(PlayerPrefsProperties::CurrentMap()));
}

// ---- how the game opens it

void UIManager::OpenOfflineRewardPopup(bool /*isLogin*/) {
  const auto setOthersVisible = [this](bool isVisible) {
    BackButton(isVisible)();
    SetLayerVisible(popupLayer, isVisible);
    SetLayerVisible(carDeliveryUiLayer, isVisible);
  };
  const Callback onShow(this, [setOthersVisible] { setOthersVisible(false); });
  const Callback onClose(this, [setOthersVisible] { setOthersVisible(true); });
  Fetch<BasePopup>(
      PopUpType::OfflineReward, onClose, [=](BasePopup& popup) { popup.ShowPopUp(onShow, onClose); },
      offlineRewardUiLayer.Get());
}

// ---- when the game offers it by itself

namespace {

using framework::ServerTimeHelper;

bool WasAwayLongEnough() {
  const auto& clock = ServerTimeHelper::Instance();
  return EnableFeatureTable::EnableOfflineReward() && clock.IsServerTimeSynced() &&
         IncomeUtility::GetCurrIncome(PlayerPrefsProperties::CurrentMap()) > 0 &&
         (clock.ServerDateTime() - PlayerPrefsProperties::OfflineTimer()).TotalSeconds() >=
             GameConfigTable::OfflineRewardWaitTime();
}
engine::FrameTask ShowReward() {
  UIManager::Instance()->OpenOfflineRewardPopup(true);
  co_await BasePopup::UntilClosed(PopUpType::OfflineReward);
}

// Once a run, as soon as the time is known.
bool IsDueAtArrival() {
  if (!ServerTimeHelper::Instance().IsServerTimeSynced()) return false;
  return !std::exchange(*isLoginChecked, true) && WasAwayLongEnough();
}
const Offer rewardAtArrival{OfferMoment::Arrival, 30, &IsDueAtArrival, &ShowReward};

bool IsDueAtReturn() {
  return WasAwayLongEnough() && !Settings::isUsingParlivo();
}
const Offer rewardAtReturn{OfferMoment::Return, 10, &IsDueAtReturn, &ShowReward};

}  // namespace

}  // namespace game
