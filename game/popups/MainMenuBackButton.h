#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "game/terms/NoPopUp.h"

namespace game {

struct SetMenuBackButtonVisibleEvent;
struct SetPopupCanvasInteractableEvent;

// Goes back from whatever popup uses it, and from the town to the store. Popups say that they use it by
// SetMenuBackButtonVisibleEvent; the one that came last is asked to close.
class MainMenuBackButton : public engine::Component {
 public:
  engine::Ref<engine::Button> button;

  static auto Fields() { return engine::Fields<&MainMenuBackButton::button>(); }
  static engine::HandlerList Handlers() { return engine::Handlers<&MainMenuBackButton::OnClickButton>(); }

  void OnClickButton();
  // Off as long as anything lies over the popup that it belongs to.
  void SetInteractability(bool isShow);

  void OnStart() override;

 private:
  struct PopupUsingButton {
    game::PopUpType PopUpType{};
    bool IsInteractable = true;
  };

  void ReturnToStore();
  void SetButtonVisible(SetMenuBackButtonVisibleEvent& event);
  void SetPopupCanvasInteractable(SetPopupCanvasInteractableEvent& event);
  void OnHidePopup();
  void RefreshInteractable() { button->Interactable = popupCount == 0 && !isBlocked_; }
  void OnOverworldLoaded() { SetOverworld(true); }
  void OnLeaveOverworld() { SetOverworld(false); }
  void SetOverworld(bool isThere);
  void Show(bool isShown);

  std::vector<PopupUsingButton> popupUsingButtonStack;  // each type once
  bool isOverworld = false;
  int popupCount = 0;       // what lies over them
  bool isBlocked_ = false;  // with all popups, while something is paid or shown
};

}  // namespace game
