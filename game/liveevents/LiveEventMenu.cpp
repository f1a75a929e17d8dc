#include "game/liveevents/LiveEventMenu.h"

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/liveevents/LiveEventUIAssetReferences.h"
#include "game/popups/MenuEntry.h"
#include "game/stage/SceneLoader.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LiveEventMenuLook> registeredLiveEventMenuLook;
const engine::Registered<LiveEventIconChanger> registeredLiveEventIconChanger;

LiveEventManager& Event() {
  return LiveEventManager::Instance();
}

}  // namespace

// One event may follow another while the button stays where it is.
void LiveEventMenuLook::OnCreated() {
  EventCenter::RegisterEvent<LiveEventStartEvent, &LiveEventMenuLook::OnEnabled>(this);
}

void LiveEventMenuLook::OnEnabled() {
  const LiveEventUIAssetReferences* assets = Event().Assets();
  if (!assets || std::exchange(eventName_, Event().CurrentEventName()) == Event().CurrentEventName()) return;
  if (look_) look_->Destroy();
  template_.Load(assets->menuButtonRef,
                 {this, [this](const engine::Template& look) { look_ = &look->Copy(&Owner()); }});
}

void LiveEventIconChanger::OnCreated() {
  EventCenter::RegisterEvent<LiveEventStartEvent, &LiveEventIconChanger::OnEnabled>(this);
}

void LiveEventIconChanger::OnEnabled() {
  image->Show(Event().GetIcon(iconType));
}

// ---- the event, the way back from its store, and its shop

namespace {

bool IsEventShown() {
  return Event().IsEventStarted() && !SceneLoader::IsLiveEventLevel();
}
bool HasNotPlayedToday() {
  return !framework::SaveDataHelper::Instance().GetBool("IsTodayPlayedLiveEvent", true);
}
void OpenWelcome(engine::Callback<> onShow, engine::Callback<> onClose) {
  Event().ShowCurrentEventPopup(LiveEventPopupType::EventPopup, std::move(onShow), std::move(onClose));
}
const MenuEntry eventEntry{{.name = "LiveEvent",
                            .side = MenuButton::Side::Left,
                            .order = 60,
                            .isShown = &IsEventShown,
                            .hasNews = &HasNotPlayedToday,
                            .open = &OpenWelcome,
                            .logName = "open_live_event"}};

void GoBack(engine::Callback<> onShow, engine::Callback<>) {
  onShow();
  LiveEventAccessManager::ChangeMap();
}
// Also once the event is over: nobody is left behind there.
const MenuEntry backEntry{{.name = "LiveEventBack",
                           .side = MenuButton::Side::Left,
                           .order = 61,
                           .isShown = &SceneLoader::IsLiveEventLevel,
                           .open = &GoBack,
                           .logName = "leave_live_event"}};

bool IsShopOpen() {
  return Event().IsEventStarted() || Event().IsInEventShopPeriod();
}
void OpenShop(engine::Callback<> onShow, engine::Callback<> onClose) {
  Event().IsEventStarted()
      ? Event().ShowCurrentEventPopup(LiveEventPopupType::Shop, std::move(onShow), std::move(onClose))
      : Event().ShowPreviousEventPopup(LiveEventPopupType::Shop, std::move(onShow), std::move(onClose));
}
const MenuEntry shopEntry{{.name = "LiveEventShop",
                           .side = MenuButton::Side::Left,
                           .order = 62,
                           .isShown = &IsShopOpen,
                           .open = &OpenShop,
                           .logName = "open_live_event_shop"}};

}  // namespace

}  // namespace game
