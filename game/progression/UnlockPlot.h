#pragma once

#include <vector>

#include "game/growth/MapUnlockConfigTable.h"
#include "game/popups/MenuLock.h"
#include "game/progression/EnergyPayIn.h"
#include "game/progression/MoneyPayIn.h"
#include "game/progression/PlotExpenses.h"
#include "game/progression/PlotGuideArrow.h"
#include "game/progression/UnlockPlotView.h"
#include "game/progression/VideoPayIn.h"
#include "game/terms/BattlePassIncrementType.h"
#include "game/wallet/Wallet.h"

namespace game {

struct OnCurrencyUpdated;

// The pad on which the player buys a node: with cash or energy, a little at a time while he stands there, or
// by watching videos. Pads come from a pool, and stand for one node after another. What is seen of one is the
// UnlockPlotView on the same object.
class UnlockPlot : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> guideArrowTransform;

  static engine::FieldList<UnlockPlot> Fields();

  // ---- what it stands for, and how far it is paid
  std::string Key;
  MapUnlockConfigTable::Row MapConfigData;  // without one, nothing is sold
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

  // What is sold here, in the player's language.
  virtual std::string DisplayName() const;
  // What its price is paid from, and the picture of that.
  Wallet Purse() const;
  bool IsForVideos() const { return MapConfigData->NodeUnlockMethod == NodeUnlockMethod::Rv; }
  // The player has all that is still to be paid, or can watch what is asked for.
  bool CanBeBought() const;
  engine::IconRef PriceIcon() const;
  virtual BattlePassIncrementType nodeType() const { return BattlePassIncrementType::UNLOCK_NODE; }

  // It now stands for that node; `isInit` while the store is being loaded.
  virtual void Init(const std::string& key, bool isInit);

  // ---- for whoever takes the payment: after every step, and after the last one
  void UpdateUIInfo();
  virtual void UpdateRequireText();
  virtual void UpdateRvCountText();
  virtual void OnUnlockNodeByMoney();
  virtual void OnUnlockNodeByEnergy();
  // For what isn't paid by bills that still fly: the pad goes at once.
  void BuyAtOnce();
  // The player wants nothing of it until he comes again.
  void LeaveInPeace();
  // The last bill has arrived.
  virtual void ReturnNodeToPoolAfterPaid();
  // The player stands there, and it takes what he has.
  bool IsTakingPayment() const {
    return moneyPayIn.IsRunning() || energyPayIn.IsRunning() || videoPayIn.IsRunning();
  }
  // Before a payment: whoever only runs across it keeps what he has.
  static engine::FrameTask UntilFirstStep();
  // Between two steps of a payment: nobody pays while his eyes are on something else.
  static engine::FrameTask UntilNextStep(float seconds);
  UnlockPlotView& View() const { return *view; }
  PlotExpenses& Expenses() { return expenses; }

  virtual void OnLeaveScene();
  virtual void ReturnToPool();
  const PlotGuideArrow& GuideArrow() const { return guideArrow; }
  void ReturnGuideArrowToPool() { guideArrow.ReturnToPool(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
  void OnPause(bool isPaused) override;

 protected:
  virtual void UpdateHeaderText();
  virtual void InitBattlePassUI();
  virtual void ResetFill() { View().ShowFill(PaidPart()); }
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
  float PaidPart() const;
  void UpdateRvIcons();
  void OnLastLogs();
  void PanCameraSoon();
  void PanCamera();
  bool IsBehindExpansion() const;
  void OnCurrecnyUpdate(OnCurrencyUpdated& event);

  bool IsPlayerOnlyBeside() const;
  engine::FrameTask Receive();
  void StepOn();
  void StepOff();
  void StartPay();
  void EndPay();
  bool IsOnShownWay() const;
  void SetPlayerStanding(bool isStanding);

  void ShowWhatRises() const;
  void Rebuild();
  void GainEnergy();
  void LeavePlots();

  engine::Ref<UnlockPlotView> view;
  PlotExpenses expenses;
  PlotGuideArrow guideArrow;
  MoneyPayIn moneyPayIn;
  VideoPayIn videoPayIn;
  EnergyPayIn energyPayIn;
  MenuLock menuLock;
  double cameUp_ = 0;
  engine::TaskHandle visit;      // while he is there
  bool isStandingShown = false;  // the player's arrow rests because of this pad
};

}  // namespace game
