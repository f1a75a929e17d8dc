/*
 * Decides what a press on the back button does: close the popup opened last, leave the town for
 * the store, or ask a popup that uses the button to close. Events keep a stack of the popup types
 * that use it, and the top one is asked by an event, not called. popupCount and isBlocked_ are
 * kept apart, so that lifting one reason to rest doesn't lift the other.
 */
#include "game/popups/MainMenuBackButton.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<MainMenuBackButton> registeredMainMenuBackButton;

}  // namespace

void MainMenuBackButton::OnStart() {
  EventCenter::RegisterEvent<SetMenuBackButtonVisibleEvent, &MainMenuBackButton::SetButtonVisible>(this);
  EventCenter::RegisterEvent<SetPopupCanvasInteractableEvent,
                             &MainMenuBackButton::SetPopupCanvasInteractable>(this);
  EventCenter::RegisterEvent<OnHidePopupEvent, &MainMenuBackButton::OnHidePopup>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &MainMenuBackButton::OnOverworldLoaded>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &MainMenuBackButton::OnLeaveOverworld>(this);
  EventCenter::RegisterEvent<DebugClickMenuBackButton, &MainMenuBackButton::OnClickButton>(this);
}

void MainMenuBackButton::OnClickButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const PopUpType top =
      popupUsingButtonStack.empty() ? PopUpType::Invalid : popupUsingButtonStack.back().PopUpType;
  // What he has opened last goes first, also over one that uses the button, and in the town.
  BasePopup* popup = BasePopup::LastThatHoldsPlayer();
  // A popup that isn't the top of the stack is closed directly; when both are the same type, the
  // event at the end asks it.
  if (popup && (top == PopUpType::Invalid || popup->GetPopupType() != top))
    return popup->OnClickCloseButton();
  // With IapStore on top in the town, the press closes that popup instead of leaving.
  if (isOverworld && !popup && top != PopUpType::IapStore) return ReturnToStore();
  if (top != PopUpType::Invalid) EventCenter::PostEvent(OnClickPopupBackButton{.PopupType = top});
}

void MainMenuBackButton::ReturnToStore() {
  // This component listens to the event too: its own handler empties the stack and hides the
  // button.
  EventCenter::PostEvent<OnLeaveOverWorldEvent>();
  Localytics::Log_InteractWithMenu("close", "overworld", "playgame");
  SaveDataManager::Instance().PreviousMap = MapName::OverWorldMap;
  SceneLoader::Instance().LoadScene(LoadSceneType::CurrentMap, true);
}

void MainMenuBackButton::Show(bool isShown) {
  button->Interactable = isShown;
  button->Owner().SetActive(isShown);
}

void MainMenuBackButton::SetButtonVisible(SetMenuBackButtonVisibleEvent& event) {
  // Invalid stands for an empty stack in OnClickButton, so it must not get onto the stack.
  if (event.PopupType == PopUpType::Invalid) return;
  auto& stack = popupUsingButtonStack;
  if (event.IsVisible) {
    Show(true);
    const bool isThere =
        std::ranges::find(stack, event.PopupType, &PopupUsingButton::PopUpType) != stack.end();
    if (!isThere) stack.push_back({.PopUpType = event.PopupType});
    return;
  }
  if (stack.empty() || stack.back().PopUpType != event.PopupType) return;
  stack.pop_back();
  if (!stack.empty()) {
    // The popup below gets back the state that SetInteractability noted for it.
    button->Interactable = stack.back().IsInteractable;
  } else if (!isOverworld) {
    Show(false);
  }
}

void MainMenuBackButton::SetPopupCanvasInteractable(SetPopupCanvasInteractableEvent& event) {
  isBlocked_ = !event.IsInteractable;
  RefreshInteractable();
}

// Whoever has blocked the popups may have gone without a word.
void MainMenuBackButton::OnHidePopup() {
  if (std::exchange(isBlocked_, false)) RefreshInteractable();
}

void MainMenuBackButton::SetInteractability(bool isShow) {
  // Two covers make 2, and taking them away gives 1 and 0. One removal too many stays at 0, so the
  // next cover still counts as 1.
  popupCount = std::max(0, popupCount + (isShow ? -1 : 1));
  RefreshInteractable();
  if (!popupUsingButtonStack.empty()) popupUsingButtonStack.back().IsInteractable = isShow;
}

void MainMenuBackButton::SetOverworld(bool isThere) {
  isOverworld = isThere;
  isBlocked_ = false;
  popupUsingButtonStack.clear();
  Show(isThere);
}

}  // namespace game
