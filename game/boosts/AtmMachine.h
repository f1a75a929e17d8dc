#pragma once

#include "engine/motion/Animator.h"
#include "engine/picture/Particles.h"
#include "game/ads/RvPurchase.h"
#include "game/boosts/ATMCanvasController.h"
#include "game/popups/MenuLock.h"

namespace game {

// A machine that gives something for a video: it shines while it is ready, and whoever stands at it for some
// seconds gets what it has. What that is and when it is ready, its kinds say.
class AtmMachine : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> pathingTransform;  // where the player goes to use it
  engine::Ref<ATMCanvasController> atmCanvas;
  engine::Ref<engine::SceneObject> particleSystemObject;  // seen while it is ready
  engine::Ref<engine::Animator> animator;                 // of the machine itself; plays "Pay"
  engine::Ref<engine::Particles> payParticle;             // and this flies out of it

  static engine::FieldList<AtmMachine> Fields();

  engine::SceneObject* PathingTransform() const { return pathingTransform.Get(); }
  bool IsPlayerIn() const { return isPlayerIn; }
  bool IsCountingDown() const { return static_cast<bool>(countDownFrameTask); }
  // It may be the player's and still be on its way.
  bool IsThere() const { return !animator || animator->Owner().IsActiveSelf(); }

  void OnDestroyed() override;

 protected:
  // ---- its kinds
  virtual int RewardAmount() const = 0;
  virtual RvPurchase Reward() const = 0;
  virtual const char* LogType() const = 0;
  // The video was watched, or it came to nothing.
  virtual void OnPaid() = 0;
  virtual void OnFailed() = 0;

  // ---- what the player sees
  void Show(bool isShown);
  // Whoever has never seen one work would wonder what it is for.
  void StayAwayUntilReady();
  bool IsShown() const;
  void UpdateMoneyText() { atmCanvas->UpdateMoney(RewardAmount()); }
  // Nobody shall press anything beside him who waits here.
  void LockMenu(bool isLocked);

  // ---- what he does
  void SetPlayerIn(bool isIn);
  void BeginCountDown();
  void StopCountDown();

 private:
  engine::FrameTask CountDown();
  void Pay();

  bool isPlayerIn = false;
  MenuLock menuLock;
  engine::TaskHandle countDownFrameTask;
};

bool IsAtmUnlocked();
// One ticket keeps the machines going where there is no network.
bool HasTicketOrNetwork();
// No videos, and no ticket either.
bool NoTicketsAndNoInternetOrRv();

}  // namespace game
