#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/terms/NoPopUp.h"

namespace game {

class PopupAnimationController;
struct OnClickPopupBackButton;

// The base of every popup. All open ones are counted: the first keeps the player still, the last one lets go
// of him, unless they don't hold him at all. A popup is made anew for each opening, and goes back to the
// PopupPool when it closes.
class BasePopup : public engine::Component {
 public:
  engine::Ref<PopupAnimationController> animationController;

  static engine::FieldList<BasePopup> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&BasePopup::OnClickCloseButton>(); }

  // Asked by the close button, a tap beside the popup or the back button: sees it out.
  virtual void OnClickCloseButton() = 0;
  // `onClose` is called once, when the popup has gone.
  virtual void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose);
  virtual void ReturnPopupToPool();
  PopUpType GetPopupType() const { return popUpType; }
  // As scripts ask for it.
  virtual std::string Name() const;

  static int PopupNum();
  // Still true while the last one calls back that it closes.
  static bool IsAnyPopupOpened();
  static BasePopup* LastOpened();           // none while none is open
  static BasePopup* LastThatHoldsPlayer();  // none while he may walk on
  // Those that lie before the dimmed store, the uppermost last: they hold him, and aren't closing yet.
  static const std::vector<const BasePopup*>& InFront();
  static void CloseLastPopup();
  // None of them takes a tap while a video runs or something is paid.
  static void SetAllInteractable(bool isInteractable);
  // At once when none of that type is out.
  static engine::FrameTask UntilClosed(PopUpType type);

  // Real seconds, for the logs: when the player asked for a popup, and when the one that he sees was shown.
  static float ClickOpenTime();
  static void StampClickOpenTime();
  static float startTime();
  static void StampStartTime();
  static float SecondsSinceClick();
  static float SecondsShown();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  // Not where he may go on beside it.
  virtual bool HoldsPlayer() const { return true; }
  // Every class sets `popUpType` to its own.
  virtual void SetPopupType() = 0;
  // For a popup that leaves the player free to walk on, instead of the usual OnEnabled.
  void OpenBesideGame();
  // To be called when the popup begins to close, so that the background fades along with the last one.
  void CheckIfCloseLastPopup();
  // The end of every way to close: out of sight, then back to the pool.
  void HideAndReturn(engine::Callback<> afterwards = {});

  PopUpType popUpType = kNoPopUp;

 private:
  void OnClickPopupBackground();
  void OnClickMenuBackButton(OnClickPopupBackButton& event);

  engine::Callback<> onCloseCallback;
};

}  // namespace game
