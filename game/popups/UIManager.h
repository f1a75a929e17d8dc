#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Answer.h"
#include "engine/base/Color.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Canvas.h"
#include "game/stage/ManagerBase.h"
#include "game/terms/NoPopUp.h"

namespace game {

class BasePopup;
class CarDeliveryUIView;
class MainMenuBackButton;
struct BattlepassBoxReward;
struct CustomizeItemData;
struct GachaData;
struct LeaderboardData;
struct LiveEventResult;
enum class BattlePassRewardType : int;
enum class DecisionType : int;
enum class GachaBoxType : int;
enum class LeaderboardType : int;
enum class MapName : int;
enum class MessageType : int;
enum class RvBoosterType : int;
enum class TargetPackType : int;

// The interface around the game: its layers, and the one way to open a popup. What a popup shows, its own
// class knows. Beside this component stand those that offer popups by themselves (Offers), thank for
// purchases (PurchaseFeedback), let currencies fly (CurrencyFlyIns), point at buttons (TutorialPointers) and
// take the interface out of sight (CanvasFader).
//
// Callbacks come when the popup is shown and when it has closed. None comes where the popup is out already or
// the game has none of that type; one that can't be loaded counts as closed, once the player has been told.
class UIManager : public ManagerBase<UIManager> {
 public:
  using Callback = engine::Callback<>;

  engine::Ref<engine::Canvas> canvas;
  engine::Ref<engine::SceneObject> popupLayer;
  engine::Ref<engine::SceneObject> carDeliveryUiLayer;
  engine::Ref<engine::SceneObject> offlineRewardUiLayer;
  engine::Ref<engine::SceneObject> loadingScreen;
  engine::Ref<MainMenuBackButton> mainMenuBackButton;
  engine::Ref<engine::SceneObject> rvBoosterObj;
  engine::Ref<engine::SceneObject> gemIcon;
  engine::Ref<engine::SceneObject> rvTicketIcon;

  static engine::FieldList<UIManager> Fields();

  engine::Rect& canvasRoot() const { return canvas->Place(); }
  // At once when the interface is there.
  static void WaitUntilStart(Callback callback);

  void OpenPopUp(PopUpType type, Callback onShow = {}, Callback onClose = {});
  // For a popup that has to be told what to show: `show` gets it, and shows it. A new popup opens itself by
  // this, in an operation of its own; those below are defined with theirs.
  template <class Popup, class Show>
  void Fetch(PopUpType type, Callback onClose, Show show, engine::SceneObject* layer = nullptr);

  // ---- popups that are told what to show
  void OpenCommonPopup(const std::string& message, MessageType type, Callback onShow = {},
                       Callback onClose = {});
  void OpenDecisionPopup(const std::string& message, DecisionType type, Callback onShow = {},
                         Callback onClose = {});
  void OpenIAPPopup(TargetPackType page, Callback onShow = {}, Callback onClose = {});
  void OpenRvBoostPopup(RvBoosterType type, Callback onShow = {}, Callback onClose = {});
  void OpenROverstockBoostPopup(int itemTypeId, Callback onShow = {}, Callback onClose = {});
  void OpenUpgradePanel(Callback onShow = {}, Callback onClose = {}, int index = -1);
  void OpenSocialSharingPopup(LeaderboardType type, const LeaderboardData& data);
  void OpenCustomizePreviewPopup(BattlePassRewardType type, float rewardValue, float medalGap,
                                 bool isPremiumCell);
  void OpenBattlepassBuyLevelPopup(Callback onClose = {});
  void OpenOutfitStoreInfoPopup(std::shared_ptr<const CustomizeItemData> item);
  void OpenOfflineRewardPopup(bool isLogin);
  void ShowGachaScreenResult(GachaBoxType boxType, std::shared_ptr<const GachaData> gachaData,
                             bool isDuplicate, Callback onShow = {}, Callback onClose = {},
                             bool isTutorial = false);
  void ShowBattlepassGachaResult(std::vector<BattlepassBoxReward> rewards);
  void ShowNanoTokenShopPurchaseConfirmPopup(std::shared_ptr<const CustomizeItemData> item,
                                             Callback onShow = {}, Callback onClose = {});
  void ShowAppUpdatePopUp(bool isForceUpdate, Callback onClose = {});
  void ShowStartMoneyPopUp(int money, Callback onClose = {});
  void ShowPreRegReward(std::optional<int> customizeId = {});
  void ShowUnlockTownMapUI(Callback onClose = {});
  void ShowNewStorePopup(MapName map, Callback onClose = {});
  // The player gives himself a name first.
  void ShowLeaderboard(Callback onShow = {}, Callback onClose = {});

  // ---- popups of live events, which bring their own templates
  void ShowRemotePopup(const engine::Template& popup, Callback onShow = {}, Callback onClose = {});
  void ShowEventResultPopup(const engine::Template& popup, const LiveEventResult& result,
                            Callback onShow = {}, Callback onClose = {});

  // ---- what the town's map knows of a store
  void ShowStorePopup(MapName map);
  void HideStorePopUp();

  // Gems are shown beside the money once there is a shop, or upgrades that can be paid with them.
  void SetupSoftCurrencyIcon();

  // ---- the order of the car that waits for goods
  void InitCarDeliveryUi(engine::Callback<CarDeliveryUIView&> callback);
  void ReturnCarDeliveryUi();
  // Waits until no popup is open.
  void ShowCarDeliveryUI(bool isShown);
  CarDeliveryUIView* GetCarDeliveryUIView() const;

  // "1,0.5,0" or "1,0.5,0,0.4", each from 0 to 1.
  static engine::Color ParseColor(const std::string& text);

  void OnCreated() override;
  void OnStart() override;

 private:
  // Below the layer of popups when none is named.
  void Fetch(PopUpType type, engine::SceneObject* layer, engine::Answer<BasePopup&> answer);
  void GiveBack(PopUpType type, BasePopup& popup);
  // To be given to a popup that lies over the one which the back button belongs to.
  Callback BackButton(bool isInteractable);
};

template <class Popup, class Show>
void UIManager::Fetch(PopUpType type, Callback onClose, Show show, engine::SceneObject* layer) {
  const auto place = [this, type, onClose, show](BasePopup& popup) {
    if (auto* fitting = dynamic_cast<Popup*>(&popup)) return show(*fitting);
    GiveBack(type, popup);
    onClose();
  };
  Fetch(type, layer, {this, place, onClose});
}

}  // namespace game
