#include "game/hud/RewardPopUp.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/StoreConfigTable.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/sounds/SoundEvents.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/wallet/WalletEvents.h"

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

// ---- how the game opens it

void UIManager::ShowStartMoneyPopUp(int money, Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<RewardPopUp>(PopUpType::Reward, onClose,
                     [=](RewardPopUp& popup) { popup.ShowStartUpMoney(money, onClose); });
}

void UIManager::ShowPreRegReward(std::optional<int> customizeId) {
  BasePopup::StampClickOpenTime();
  Fetch<RewardPopUp>(PopUpType::Reward, {}, [=](RewardPopUp& popup) { popup.ShowPreRegReward(customizeId); });
}

void UIManager::ShowUnlockTownMapUI(Callback onClose) {
  SideMenu::Refresh();
  BasePopup::StampClickOpenTime();
  Fetch<RewardPopUp>(PopUpType::Reward, onClose,
                     [=](RewardPopUp& popup) { popup.ShowUnlockTownMap(onClose); });
}

// ---- when the game offers it by itself

namespace {

// The money that a store begins with, once for each.
bool IsStartMoneyDue() {
  const MapName map = PlayerPrefsProperties::CurrentMap();
  return !SceneLoader::IsLiveEventLevel() && map != MapName::Map1_FarmersMarket &&
         !Contains(SaveDataManager::Instance().IsStartUpMoneyToken, map);
}
engine::FrameTask GiveStartMoney() {
  SaveDataManager& player = SaveDataManager::Instance();
  const MapName map = PlayerPrefsProperties::CurrentMap();
  const int before = player.CurrentMoney();
  const int amount = StoreConfigTable::Instance().GetStoreStartMoney(map);
  player.ChangeMoneyAmount(amount);
  player.AddStartUpMoneyToken(map);
  if (amount <= 0) co_return;
  UIManager::Instance()->ShowStartMoneyPopUp(amount);
  co_await BasePopup::UntilClosed(PopUpType::Reward);
  framework::EventCenter::PostEvent(OnCurrencyUpdated{
      .initAmount = before, .targetAmount = player.CurrentMoney(), .type = CurrencyType::Money});
}
const Offer startMoneyAtArrival{OfferMoment::Arrival, 40, &IsStartMoneyDue, &GiveStartMoney};

}  // namespace

}  // namespace game
