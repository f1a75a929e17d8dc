#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"
#include "game/terms/MapName.h"

namespace game {

class PrestigeOffer;

// What the town knows of a store: how far it is, what it has earned, and the way in. It comes up while the
// player's car stands before the store, and he may drive on at any time.
class StorePopUp : public BasePopup {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Image> storeImage;
  engine::Ref<engine::Bar> progressBar;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> incomePanel;
  engine::Ref<engine::SceneObject> simplifiedIncomeOj;  // where the town is a plain map
  engine::Ref<engine::Label> incomePerMinText;
  engine::Ref<engine::Label> maxStorageText;
  engine::Ref<engine::SceneObject> originalIncomeObj;
  engine::Ref<engine::Label> incomeAmountText;
  engine::Ref<engine::Button> collectBtn;
  engine::Ref<engine::SceneObject> noProgressPanel;
  engine::Ref<engine::SceneObject> lockedPanel;
  engine::Ref<engine::Label> lockedText;
  engine::Ref<engine::Button> wrapButton;  // the way in
  engine::Ref<engine::Button> nextBtn;
  engine::Ref<engine::Button> prevBtn;
  engine::Ref<PrestigeOffer> prestige;
  engine::Ref<engine::Animator> animator;  // has the flag "Show"
  engine::Ref<engine::SceneObject> preStoreButtonGuideArrow;
  engine::Ref<engine::SceneObject> nextStoreButtonGuideArrow;
  engine::Ref<engine::SceneObject> wrapButtonGuideArrow;

  static engine::FieldList<StorePopUp> Fields();
  static engine::HandlerList Handlers();

  // The one that was shown last; none outside of the town.
  static StorePopUp* Instance();
  // Where the player is to be led; None for nowhere. It is forgotten when the page goes.
  static MapName TargetStore();
  static void SetTargetStore(MapName store);

  using BasePopup::ShowPopUp;
  void ShowPopUp(MapName map);
  void HidePopUp();
  virtual void RefreshPopupWithNoAnim(MapName map);
  MapName CurrMap() const { return currMap; }
  bool WrapBtnInteractable() const { return wrapButton->CanBePressed(); }

  void OnClickCloseButton() override;
  void OnClickNextButton();
  void OnClickPrevButton();
  void OnClickWrapButton();
  void OnClickCollectButton();
  void HidePopUpAnimCallback() { Owner().SetActive(false); }

  // Pages on to the store after the current one, and goes in.
  void AutoPlay_EnterNextMapPage();

  void OnCreated() override;
  void OnDestroyed() override;

 protected:
  void SetPopupType() override;
  bool HoldsPlayer() const override { return false; }
  void ReturnPopupToPool() override {}  // whoever keeps it for the town does that
  // Whether it has anything to say about what an open store earns.
  virtual bool HasIncome(MapName map) const;
  // What waits there can be collected on this page, too.
  virtual bool CollectsIncome() const;

 private:
  void Log(const std::string& state, const std::string& choice) const;
  void PlayAnimation(bool isShown);
  void Close();
  void OnLocalizationUpdate();
  void RefreshIncomeInfo(MapName map, bool isUnlocked);
  void SetStoreProgress(float progress);
  void SetIncomePanel(MapName map);
  void SetLockedObj(MapName map);
  void Turn(MapName map, const std::string& choice);
  void CheckTutorial();
  void PointToEntrance();
  void UpdateGuideArrows();
  void ShowArrowsToTarget(MapName target);
  engine::FrameTask EnterNextMap();

  MapName currMap = MapName::None;
  bool isShow = false;
};

}  // namespace game
