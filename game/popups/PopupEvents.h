/*
 * Messages that popups, the side menu and the stage send each other through EventCenter. A plain
 * IEvent says only that something happened, so its handlers take no argument; an IEventWithData
 * carries its answer in its fields, and its handler takes the event by reference, as SideMenu does
 * with LockMainMenuEvent.
 */
#pragma once

#include <optional>

#include "framework/Event.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/MessageType.h"
#include "game/terms/NoPopUp.h"
#include "game/terms/RvBoosterType.h"

namespace game {

struct OnMainMenuButtonDownEvent : framework::IEvent {};
struct OnMainMenuButtonUpEvent : framework::IEvent {};
struct OnInterfaceStartedEvent : framework::IEvent {};
struct OnClickPopupBackground : framework::IEvent {};
struct DebugClickMenuBackButton : framework::IEvent {};
// Also posted when the type has no template. The requester gets no answer then, so SideMenu
// listens to this to let go of the lock that a pressed button took.
struct OnPopupRequestedTwiceEvent : framework::IEvent {};
struct OnUIInteractEvent : framework::IEvent {};
struct OnClosePopupEvent : framework::IEvent {};
// SideMenu stays unseen and locked from this until OnCommercialBreakHideEvent, so the two must
// come in pairs.
struct OnCommercialBreakShowEvent : framework::IEvent {};
struct OnCommercialBreakHideEvent : framework::IEvent {};
struct OnCloseAllPopupEvent : framework::IEvent {};
struct CheckCloseButtonActive : framework::IEvent {};
struct OnHideAllPopUpsEvent : framework::IEvent {};
struct OnHidePopupEvent : framework::IEvent {};
struct OnShowFirstPopupEvent : framework::IEvent {};
struct OnFrontPopupChangedEvent : framework::IEvent {};
struct OnPopupClosedUnaskedEvent : framework::IEvent {};  // he may still want to close it
struct OnShowPopUpWithoutLockMovementEvent : framework::IEvent {};
struct OnShowPopupEvent : framework::IEvent {};

struct OnUpgradeBuffPopup : framework::IEventWithData {
  RvBoosterType upgrade_Type{};
};

struct OnShowTutorialUI : framework::IEventWithData {
  std::optional<PopUpType> endPopupType;
};

// SideMenu counts these: two with true and one with false leave it locked, so whoever locks must
// unlock exactly once.
struct LockMainMenuEvent : framework::IEventWithData {
  bool IsLock = false;
};

struct OnDelayCurrencyUpdateAnim : framework::IEventWithData {
  bool IsDelayAnim = false;
  game::CurrencyType CurrencyType{};
};

struct SetPopupCanvasInteractableEvent : framework::IEventWithData {
  bool IsInteractable = false;
  bool IsTutorial = false;
};

struct SetMenuBackButtonVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
  PopUpType PopupType = kNoPopUp;
};

struct OnClickPopupBackButton : framework::IEventWithData {
  PopUpType PopupType{};
};

struct OnCloseCommonPopupEventEvent : framework::IEventWithData {
  game::MessageType MessageType{};
};

struct UpdateFullScreenVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

}  // namespace game
