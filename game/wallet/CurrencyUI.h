#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/MenuLock.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct CollectCurrencyAnimationEvent;
struct LockMainMenuEvent;
struct OnCurrencyMoveToBarEvent;
struct OnCurrencyUpdated;
struct OnDelayCurrencyUpdateAnim;
struct OnNanoTokenPopupVisibleEvent;
struct OnShowingTutorialMask;
struct SetGahcaResultNanoTokenVisibleEvent;
struct UpdateCurrencyUiText;

// The bar of one currency: shows how much of it the player has, and never changes that. It counts from the
// old amount to a new one; where something flies in, it waits for that first.
class CurrencyUI : public engine::Component {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Label> currencyText;
  engine::Ref<engine::Image> icon;                 // where what flies in goes
  engine::Ref<engine::Button> plusButton;          // to the shop; may be missing
  engine::Ref<engine::Animator> barPulseAnimator;  // plays "BarPulse"; may be missing

  static engine::FieldList<CurrencyUI> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&CurrencyUI::OnPlusButtonClicked>(); }

  virtual CurrencyType GetCurrencyType() const = 0;
  // Some currencies come and go.
  virtual bool IsThere() const { return true; }
  // From now on it follows what happens.
  virtual void Init();
  virtual glm::vec3 FlyInPosition() const;
  virtual void OnPlusButtonClicked();

  void OnEnabled() override;

 protected:
  int PresentAmount() const;
  virtual std::string TextOf(int amount) const;
  void ShowPresentAmount();
  // Whether the plus button leads anywhere.
  virtual bool IsSold() const { return true; }
  void RefreshPlusButton();

 private:
  bool IsOf(CurrencyType types) const;
  void SetCurrencyText(int amount);
  void Pulse();
  void SetBarVisible(bool isVisible);
  void UnlockMenu() { menuLock_.Set(false); }

  void PlayChangeCurrencyAnim(OnCurrencyUpdated& event);
  void StartCounting();
  engine::FrameTask C_ChangeMoneyAnim();
  void DelayCurrencyUpdateAnim(OnDelayCurrencyUpdateAnim& event);
  void EndDelay();
  void OnCurrencyMoveToBar(OnCurrencyMoveToBarEvent& event);
  void OnFlyIn(CollectCurrencyAnimationEvent& event);

  void OnTutorialMask(OnShowingTutorialMask& event);
  void OnLockPlusButton(LockMainMenuEvent& event);
  void OnMapInitialized();
  void OnNanoTokenShopVisible(OnNanoTokenPopupVisibleEvent& event);
  void OnSetGatchaResultScreenNanoTokenVisible(SetGahcaResultNanoTokenVisibleEvent& event);
  void CheckIfUpdateValueText(UpdateCurrencyUiText& event);

  engine::TaskHandle currencyAnimFrameTask;
  engine::TaskHandle delayAnimTimeoutFrameTask;
  int initAmount = 0;
  int targetAmount = 0;
  bool isCountDue_ = false;  // there is a new amount that the bar hasn't begun to count to
  bool isDelayAnim = false;
  bool isShowingTutorialMask = false;
  MenuLock menuLock_;  // until the shop is there
  bool isInit_ = false;
};

}  // namespace game
