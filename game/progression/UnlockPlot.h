#pragma once

#include <vector>

#include "engine/picture/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/progression/EnergyPayIn.h"
#include "game/progression/MoneyPayIn.h"
#include "game/progression/PlotExpenses.h"
#include "game/progression/PlotGuideArrow.h"
#include "game/progression/ShakingAnimator.h"
#include "game/progression/VideoPayIn.h"
#include "game/tables/config/MapUnlockConfigTable.h"
#include "game/terms/BattlePassIncrementType.h"

namespace engine {
class Animator;
}

namespace game {

struct OnCurrencyUpdated;

// The pad on which the player buys a node: with cash or energy, a little at a time while he stands there, or
// by watching videos. Pads come from a pool, and stand for one node after another.
class UnlockPlot : public engine::Component {
 public:
  // ---- set in the content
  engine::Ref<engine::Sprite> GroundPicImage;
  engine::Color GourndPic_Normal;
  engine::Color GourndPic_NoMoney;
  ShakingAnimator shakingAnimator;
  engine::Ref<engine::Sprite> panel;  // with what lies on it, it can be shaken
  engine::Ref<engine::Sprite> plotPic;
  engine::Ref<engine::Label> reqText;
  engine::Ref<engine::Label> nameText;
  engine::Ref<engine::Animator> paidAnimator;  // plays "Bump" with every step that is paid
  engine::Ref<engine::SceneObject> guideArrowTransform;
  engine::Ref<engine::SceneObject> needMoreCashPanel;
  engine::Ref<engine::SceneObject> moneyIconObj;
  engine::Ref<engine::SceneObject> rvIconObj;
  engine::Ref<engine::SceneObject> rvTicketIconObj;
  engine::Ref<engine::SceneObject> gemIconObj;
  engine::Ref<engine::SceneObject> energyIconObj;
  engine::Ref<engine::SceneObject> rvFill;  // grows along its y axis, from 0 to 1
  engine::Ref<engine::SceneObject> hallpointCanvas;
  engine::Ref<engine::Label> hallPointText;

  static engine::FieldList<UnlockPlot> Fields();

  // ---- what it stands for, and how far it is paid
  std::string Key;
  MapUnlockConfigTable::Row
      MapConfigData;  // none for a key that the graph doesn't have: nothing is sold then
  std::string itemName;
  int UnlockPrice = 0;             // still to be paid, in cash or energy
  bool buyingStarted = false;      // nothing more is taken
  bool panCameraFinished = false;  // the last bill has arrived
  bool IsPaid = false;
  bool IsPurchased = false;
  bool isPlayerIn = false;

  // Those that lie in the store now, in the order in which they came.
  static std::vector<UnlockPlot*> UnlockPlots();

  UnlockPlot();

  virtual BattlePassIncrementType nodeType() const { return BattlePassIncrementType::UNLOCK_NODE; }

  // It now stands for that node; `isInit` while the store is being loaded.
  virtual void Init(const std::string& key, bool isInit);

  // ---- for whoever takes the payment: after every step, and after the last one
  void UpdateUIInfo();
  virtual void UpdateRequireText();
  virtual void UpdateRvCountText();
  void ShowFill(float part);
  engine::FrameTask FillUp(float seconds);
  void NoEnoughMoneyCondition(bool isEntered);
  virtual void OnUnlockNodeByMoney();
  virtual void OnUnlockNodeByEnergy();
  // For what isn't paid by bills that still fly: the pad goes at once.
  void BuyAtOnce();
  // The last bill has arrived.
  virtual void ReturnNodeToPoolAfterPaid();
  PlotExpenses& Expenses() { return expenses; }

  virtual void OnLeaveScene();
  virtual void ReturnToPool();
  void ReturnGuideArrowToPool() { guideArrow.ReturnToPool(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
  void OnPause(bool isPaused) override;
  void OnQuit() override;

 protected:
  virtual void UpdateHeaderText();
  virtual void InitBattlePassUI();
  virtual void ResetFill();
  virtual void StartPayByMoney() { moneyPayIn.Start(); }
  virtual void EndPayByMoney() { moneyPayIn.End(); }
  virtual void EndPayByEnergy() { energyPayIn.End(); }

  // ---- it is bought
  void OnUnlockNode();
  // What must never be remembered without each other.
  virtual void SavePurchase();
  virtual void UnlockByMeetRequirement();
  virtual void SendBuyNodeEvent();

 private:
  void InitRequirement();
  void UpdateRvIcons();
  void ShowIcon(const engine::Ref<engine::SceneObject>& icon);
  void PanCameraHere();
  void OnCurrecnyUpdate(OnCurrencyUpdated& event);

  void StartPay();
  void EndPay();
  bool IsOnShownWay() const;
  void SetPlayerStanding(bool isStanding);
  // Every lock has its release, also when the pad goes while the player stands on it.
  void LockMenu(bool isLocked);

  void Rebuild();
  void GainEnergy();
  void LeavePlots();

  PlotExpenses expenses;
  PlotGuideArrow guideArrow;
  MoneyPayIn moneyPayIn;
  VideoPayIn videoPayIn;
  EnergyPayIn energyPayIn;
  bool isMenuLocked = false;
  bool isStandingShown = false;  // the player's arrow rests because of this pad
  std::string eventName;         // whose energy icon it shows
};

}  // namespace game
