#include "game/hud/UIManager.h"

#include "engine/scene/Blueprint.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Group.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/StringApi.h"
#include "game/boosts/RvBoostPopup.h"
#include "game/boosts/RvOverstockBoostPopup.h"
#include "game/gacha/GachaResultScreenPopup.h"
#include "game/hud/AppUpdatePopUp.h"
#include "game/hud/MainMenuBackButton.h"
#include "game/hud/RewardPopUp.h"
#include "game/hud/SideMenu.h"
#include "game/liveevents/LiveEventResultPopup.h"
#include "game/pass/BattlepassGachaResultPopup.h"
#include "game/pass/CustomizationPreview.h"
#include "game/popups/CommonPopup.h"
#include "game/popups/DecisionPopup.h"
#include "game/popups/PopupPool.h"
#include "game/progression/RemodelSystemManager.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/rankings/SocialSharingPopup.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/shop/IapStorePopup.h"
#include "game/shop/NanoTokenShopPurchaseConfirmPopup.h"
#include "game/stage/MainCamera.h"
#include "game/stage/SceneLoader.h"
#include "game/start/LoadingScreen.h"
#include "game/store/building/StoreManager.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Events.h"
#include "game/town/NewStorePopup.h"
#include "game/town/RemodelStorePopUp.h"
#include "game/tutorial/TutorialPointers.h"
#include "game/wardrobe/OutfitStoreInfoPopup.h"

namespace game {
namespace {

using framework::EventCenter;
using Saved = PlayerPrefsProperties;

const engine::Registered<UIManager> registeredUIManager;

engine::PerRun<engine::CallbackList<>> startCallback;

void SetVisible(const engine::Ref<engine::SceneObject>& layer, bool isVisible) {
  if (auto* group = layer->Find<engine::Group>()) group->Alpha = isVisible ? 1 : 0;
}

}  // namespace

engine::FieldList<UIManager> UIManager::Fields() {
  return ManagerBase::Fields() +
         engine::Fields<&UIManager::canvas, &UIManager::popupLayer, &UIManager::carDeliveryUiLayer,
                        &UIManager::offlineRewardUiLayer, &UIManager::loadingScreen, &UIManager::sideMenu,
                        &UIManager::mainMenuBackButton, &UIManager::rvBoosterObj, &UIManager::gemIcon,
                        &UIManager::rvTicketIcon>();
}

// ---- the interface itself

void UIManager::WaitUntilStart(Callback callback) {
  if (Instance()) {
    callback();
  } else {
    *startCallback += std::move(callback);
  }
}

void UIManager::OnCreated() {
  ManagerBase::OnCreated();
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &UIManager::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &UIManager::OnLeaveOverworld>(this);
  engine::Facts::Add("popup", *this, [] {
    const BasePopup* popup = BasePopup::LastOpened();
    return popup ? engine::EnumText(popup->GetPopupType()) : "none";
  });
}

void UIManager::OnStart() {
  std::exchange(*startCallback, {})();
  if (auto* camera = MainCamera::Instance()) camera->SetCyanBg();
  Init();
  StartTask(StartMap());
}

void UIManager::Init() {
  loadingScreen->Owner().SetActive(true);
  sideMenu->Init();
  SetupSoftCurrencyIcon();
}

// A newcomer needs to know of nothing that he can't spend yet.
void UIManager::SetupSoftCurrencyIcon() {
  const bool hasShop = EnableFeatureTable::EnableIapStoreFeature();
  if (gemIcon) gemIcon->SetActive(hasShop || sideMenu->IsUpgradeButtonShown());
  if (rvTicketIcon) rvTicketIcon->SetActive(hasShop);
}

engine::FrameTask UIManager::StartMap() {
  co_await engine::NextFrame();
  // A store that is opened by itself has brought its own interface.
  if (StoreManager::Instance()) co_return EventCenter::PostEvent<OnSceneLoadedEvent>();
  auto* tutorials = TutorialPointers::Instance();
  if (tutorials && TutorialPointers::IsTutorialUiNeeded()) {
    co_await tutorials->LoadTutorialUi();
  } else {
    co_await engine::NextFrame();
  }
  FirebaseHelper::Instance().LogEvent("enter_" + engine::EnumText(Saved::CurrentMap()));
  SceneLoader::Instance().LoadScene(LoadSceneType::CurrentMap, true);
}

engine::Color UIManager::ParseColor(const std::string& text) {
  const auto parts = framework::StringApi::SplitToArray<float>(text, ',');
  if (parts.size() == 3 || parts.size() == 4) {
    return {parts[0], parts[1], parts[2], parts.size() == 4 ? parts[3] : 1};
  }
  framework::BvDebug::LogError("UIManager", "ParseColor: Error! colorString=" + text);
  return {0, 0, 0, 0};
}

// ---- popups

template <class Popup, class Show>
void UIManager::Fetch(PopUpType type, Callback onClose, Show show, engine::SceneObject* layer) {
  const auto place = [type, onClose, show](BasePopup& popup) {
    if (auto* fitting = dynamic_cast<Popup*>(&popup)) return show(*fitting);
    PopupPool::Instance()->ReturnPopupToPool(type, &popup);
    onClose();
  };
  PopupPool::Instance()->FetchPopupFromPool(type, layer ? layer : popupLayer.Get(), {this, place, onClose});
}

UIManager::Callback UIManager::BackButton(bool isInteractable) {
  return {this, [this, isInteractable] {
            if (mainMenuBackButton) mainMenuBackButton->SetInteractability(isInteractable);
          }};
}

void UIManager::OpenPopUp(PopUpType type, Callback onShow, Callback onClose) {
  Fetch<BasePopup>(type, onClose, [=](BasePopup& popup) {
    if (type == PopUpType::RateMe) FirebaseHelper::Instance().LogEvent("open_rateme");
    popup.ShowPopUp(onShow, onClose);
  });
}

void UIManager::OpenCommonPopup(const std::string& message, MessageType type, Callback onShow,
                                Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<CommonPopup>(PopUpType::Common, onClose, [=](CommonPopup& popup) {
    popup.Open(message, type, onClose);
    onShow();
  });
}

void UIManager::OpenDecisionPopup(const std::string& message, DecisionType type, Callback onShow,
                                  Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<DecisionPopup>(PopUpType::Decision, onClose, [=](DecisionPopup& popup) {
    popup.Open(message, type, onClose);
    onShow();
  });
}

void UIManager::OpenIAPPopup(TargetPackType page, Callback onShow, Callback onClose) {
  Fetch<IapStorePopup>(PopUpType::IapStore, onClose,
                       [=](IapStorePopup& popup) { popup.ShowPopUp(page, onShow, onClose); });
}

void UIManager::OpenRvBoostPopup(RvBoosterType type, Callback onShow, Callback onClose) {
  Fetch<RvBoostPopup>(PopUpType::RvBoost, onClose,
                      [=](RvBoostPopup& popup) { popup.ShowPopUp(type, onShow, onClose); });
}

void UIManager::OpenROverstockBoostPopup(int itemTypeId, Callback onShow, Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<RvOverstockBoostPopup>(PopUpType::OverstockBoost, onClose, [=](RvOverstockBoostPopup& popup) {
    popup.ShowPopup(itemTypeId, onShow, onClose);
  });
}

void UIManager::OpenUpgradePanel(Callback onShow, Callback onClose, int index) {
  BasePopup::StampClickOpenTime();
  Fetch<UpgradePanel>(PopUpType::Upgrade, onClose,
                      [=](UpgradePanel& popup) { popup.ShowPopUp(onShow, onClose, index); });
}

void UIManager::OpenSocialSharingPopup(LeaderboardType type, const LeaderboardData& data) {
  if (!MainPlayerController::Instance()) return;  // whose picture it shows
  BasePopup::StampClickOpenTime();
  Fetch<SocialSharingPopup>(
      PopUpType::SocialSharing, {}, [=](SocialSharingPopup& popup) { popup.InitSocailSharing(type, data); },
      &canvas->Owner());
}

void UIManager::OpenCustomizePreviewPopup(BattlePassRewardType type, float rewardValue, float medalGap,
                                          bool isPremiumCell) {
  BackButton(false)();
  const Callback onClose = BackButton(true);
  Fetch<CustomizationPreview>(PopUpType::BattlePassCustomizePreview, onClose,
                              [=](CustomizationPreview& popup) {
                                popup.ShowPopUp({}, onClose);
                                popup.SetInfo(type, rewardValue, -medalGap, isPremiumCell);
                              });
}

void UIManager::OpenBattlepassBuyLevelPopup(Callback onClose) {
  const Callback close(this, [enable = BackButton(true), onClose] {
    enable();
    onClose();
  });
  OpenPopUp(PopUpType::BattlePassBuyLevelConfirm, BackButton(false), close);
}

void UIManager::OpenOutfitStoreInfoPopup(std::shared_ptr<const CustomizeItemData> item) {
  Fetch<OutfitStoreInfoPopup>(PopUpType::OutfitStoreInfo, {}, [=, this](OutfitStoreInfoPopup& popup) {
    popup.OpenPopup(item, BackButton(false), BackButton(true));
  });
}

void UIManager::OpenOfflineRewardPopup(bool isLogin) {
  const auto setOthersVisible = [this](bool isVisible) {
    BackButton(isVisible)();
    SetVisible(popupLayer, isVisible);
    SetVisible(carDeliveryUiLayer, isVisible);
  };
  const Callback onShow(this, [setOthersVisible] { setOthersVisible(false); });
  const Callback onClose(this, [setOthersVisible, isLogin] {
    setOthersVisible(true);
    if (isLogin) EventCenter::PostEvent<CheckIfShowPopupEvent>();
  });
  Fetch<BasePopup>(
      PopUpType::OfflineReward, onClose, [=](BasePopup& popup) { popup.ShowPopUp(onShow, onClose); },
      offlineRewardUiLayer.Get());
}

void UIManager::ShowGachaScreenResult(GachaBoxType boxType, std::shared_ptr<const GachaData> gachaData,
                                      bool isDuplicate, Callback onShow, Callback onClose, bool isTutorial) {
  Fetch<GachaResultScreenPopup>(PopUpType::GachaResultScreen, onClose, [=](GachaResultScreenPopup& popup) {
    popup.ShowPopUp(boxType, gachaData, isDuplicate, onShow, onClose, isTutorial);
  });
}

void UIManager::ShowBattlepassGachaResult(std::vector<BattlepassBoxReward> rewards) {
  Fetch<BattlepassGachaResultPopup>(PopUpType::BattlepassGachaResult, {},
                                    [=](BattlepassGachaResultPopup& popup) { popup.ShowPopUp(rewards); });
}

void UIManager::ShowNanoTokenShopPurchaseConfirmPopup(std::shared_ptr<const CustomizeItemData> item,
                                                      Callback onShow, Callback onClose) {
  Fetch<NanoTokenShopPurchaseConfirmPopup>(
      PopUpType::NanoTokenShopPurchaseConfirm, onClose,
      [=](NanoTokenShopPurchaseConfirmPopup& popup) { popup.ShowPopUp(item, onShow, onClose); });
}

void UIManager::ShowAppUpdatePopUp(bool isForceUpdate, Callback onClose) {
  Fetch<AppUpdatePopUp>(PopUpType::AppUpdate, onClose,
                        [=](AppUpdatePopUp& popup) { popup.ShowPopUp(isForceUpdate, onClose); });
}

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
  sideMenu->ShowOverworldButton();
  BasePopup::StampClickOpenTime();
  Fetch<RewardPopUp>(PopUpType::Reward, onClose,
                     [=](RewardPopUp& popup) { popup.ShowUnlockTownMap(onClose); });
}

void UIManager::ShowNewStorePopup(MapName map, Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<NewStorePopup>(PopUpType::NewStore, onClose,
                       [=](NewStorePopup& popup) { popup.ShowPopUp(map, {}, onClose); });
}

void UIManager::ShowLeaderboard(Callback onShow, Callback onClose) {
  Saved::IsFirstTimeShowLeaderboard.Set(false);
  if (!Saved::IsFirstTimeChangeName()) return OpenPopUp(PopUpType::Leaderboard, onShow, onClose);
  BasePopup::StampClickOpenTime();
  OpenPopUp(PopUpType::ChangePlayerName, {}, {this, [=, this] {
                                                BasePopup::StampClickOpenTime();
                                                OpenPopUp(PopUpType::Leaderboard, onShow, onClose);
                                              }});
}

void UIManager::ShowRemotePopup(const engine::Template& popup, Callback onShow, Callback onClose) {
  popup->Copy(popupLayer.Get()).Find<BasePopup>()->ShowPopUp(std::move(onShow), std::move(onClose));
}

void UIManager::ShowEventResultPopup(const engine::Template& popup, const LiveEventResult& result,
                                     Callback onShow, Callback onClose) {
  popup->Copy(popupLayer.Get())
      .Find<LiveEventResultPopup>()
      ->ShowPopUp(result, std::move(onShow), std::move(onClose));
}

// ---- the town

void UIManager::OnEnterOverworld() {
  StopTask(carDeliveryUIWaitingFrameTask);
  if (rvBoosterObj) rvBoosterObj->SetActive(false);
  RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  remodel.UpdateStatus();
  if (EnableFeatureTable::EnableSimplifiedTownMap()) return;
  storePopUpType = remodel.IsEnableRemodelSystem() ? PopUpType::RemodelStore : PopUpType::Store;
  Fetch<StorePopUp>(storePopUpType, {}, [this](StorePopUp& popup) {
    storePopUp = &popup;
    if (const auto map = std::exchange(waitingStore, {})) ShowStorePopup(*map);
  });
}

void UIManager::OnLeaveOverworld() {
  if (rvBoosterObj) rvBoosterObj->SetActive(true);
  if (storePopUp) PopupPool::Instance()->ReturnPopupToPool(storePopUpType, storePopUp.Get());
  storePopUp = {};
}

void UIManager::ShowStorePopup(MapName map) {
  if (!storePopUp) {
    waitingStore = map;
    return;
  }
  BasePopup::StampClickOpenTime();
  storePopUp->ShowPopUp(map);
  EventCenter::PostEvent(OnShowPopupEventWithData{.popUpType = storePopUpType, .thisPopup = storePopUp});
}

void UIManager::HideStorePopUp() {
  waitingStore.reset();
  if (storePopUp) storePopUp->HidePopUp();
}

// ---- the delivery

void UIManager::InitCarDeliveryUi(engine::Callback<CarDeliveryUIView&> callback) {
  const auto init = [this, callback](CarDeliveryUIView& view) {
    view.InitUI();
    if (isShowCarDeliveryUi) view.Owner().SetActive(true);
    callback(view);
  };
  if (carDeliveryUIView) return init(*carDeliveryUIView);
  const auto keep = [this, init](CarDeliveryUIView& view) {
    carDeliveryUIView = &view;
    init(view);
  };
  Fetch<CarDeliveryUIView>(PopUpType::CarDelivery, {}, keep, carDeliveryUiLayer.Get());
}

void UIManager::ReturnCarDeliveryUi() {
  PopupPool::Instance()->ReturnPopupToPool(PopUpType::CarDelivery, carDeliveryUIView.Get());
  isShowCarDeliveryUi = false;
  carDeliveryUIView = {};
}

void UIManager::ShowCarDeliveryUI(bool isShown) {
  if (!isShown) StopTask(carDeliveryUIWaitingFrameTask);
  if (!carDeliveryUIView) {
    isShowCarDeliveryUi = isShown;
  } else if (carDeliveryUIView->Owner().IsActiveSelf() == isShown) {
    return;
  } else if (!isShown) {
    carDeliveryUIView->HidePopup();
  } else if (!carDeliveryUIWaitingFrameTask) {
    StartTask(carDeliveryUIWaitingFrameTask, ShowWhenNoOtherPopup());
  }
}

engine::FrameTask UIManager::ShowWhenNoOtherPopup() {
  while (BasePopup::PopupNum() > 0) co_await engine::Seconds(1);
  if (!carDeliveryUIView) co_return;
  BasePopup::StampClickOpenTime();
  carDeliveryUIView->Owner().SetActive(true);
}

}  // namespace game
