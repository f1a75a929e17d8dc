#pragma once

#include <vector>

#include "engine/picture/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/progression/ShakingAnimator.h"
#include "game/tables/config/MapUnlockConfigTable.h"
#include "game/terms/BattlePassIncrementType.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct OnCurrencyUpdated;
struct ShowPlotGuideArrowEvent;

// The pad on which the player buys a node: with cash or energy, a little at a time while he stands there, or
// by watching videos. Pads come from a pool, and stand for one node after another.
class UnlockPlot : public engine::Component {
 public:
  // ---- set in the content
  engine::Ref<engine::Sprite> GroundPicImage;
  engine::Color GourndPic_Normal;
  engine::Color GourndPic_NoMoney;
  ShakingAnimator shakingAnimator;
  engine::Ref<engine::Sprite> panel;
  engine::Ref<engine::Sprite> plotPic;
  engine::Ref<engine::Label> reqText;
  engine::Ref<engine::Label> nameText;
  engine::Ref<engine::SceneObject> guideArrowTransform;
  engine::Ref<engine::SceneObject> needMoreCashPanel;
  engine::Ref<engine::SceneObject> moneyIconObj;
  engine::Ref<engine::SceneObject> rvIconObj;
  engine::Ref<engine::SceneObject> rvTicketIconObj;
  engine::Ref<engine::SceneObject> gemIconObj;
  engine::Ref<engine::SceneObject> energyIconObj;
  engine::Ref<engine::SceneObject> rvFill;  // fills up by its height, from 0 to 1
  engine::Ref<engine::SceneObject> hallpointCanvas;
  engine::Ref<engine::Label> hallPointText;

  static engine::FieldList<UnlockPlot> Fields();

  // ---- what it stands for, and how far it is paid
  std::string Key;
  MapUnlockConfigTable::Row MapConfigData;
  std::string itemName;
  int UnlockPrice = 0;             // still to be paid, in cash or energy
  bool buyingStarted = false;      // nothing more is taken
  bool panCameraFinished = false;  // the last bill has arrived
  bool IsPaid = false;
  bool IsPurchased = false;
  bool isPlayerIn = false;

  // Those that lie in the store now.
  static std::vector<UnlockPlot*> UnlockPlots();

  virtual BattlePassIncrementType nodeType() const { return BattlePassIncrementType::UNLOCK_NODE; }

  // It now stands for that node; `isInit` while the store is being loaded.
  virtual void Init(const std::string& key, bool isInit);

  // ---- for whoever pays, after every step
  void UpdateUIInfo();
  virtual void UpdateRequireText();
  // The last step was taken.
  virtual void OnUnlockNodeByMoney();
  virtual void OnUnlockNodeByEnergy();
  // The last bill has arrived.
  virtual void ReturnNodeToPoolAfterPaid();

  virtual void OnLeaveScene();
  virtual void ReturnToPool();
  void ReturnGuideArrowToPool();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
  void OnPause(bool isPaused) override;
  void OnQuit() override;

 protected:
  virtual void UpdateHeaderText();
  virtual void UpdateRvCountText();
  virtual void InitBattlePassUI();
  virtual void ResetFill();
  virtual void StartPayByMoney();
  virtual void EndPayByMoney();
  virtual void EndPayByEnergy();
  // What a bought node brings with it.
  virtual void UnlockByMeetRequirement();
  virtual void SendBuyNodeEvent();

  // Empties the pad for another node. False for a key that the graph doesn't have.
  bool Prepare(const std::string& key);
  void InitRequirement();
  void SetUpGuideArrow();
  void PanCameraHere(float seconds);
  // From where the player can go on, whatever happens to him.
  void ForgetPlayer();
  void SetFill(float part);
  void OnUnlockNode();
  void NoEnoughMoneyCondition(bool isEntered);

  engine::TaskHandle calcBuyTimerRoutine;
};

}  // namespace game
