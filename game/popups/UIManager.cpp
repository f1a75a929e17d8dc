/*
 * Runs the interface's start and is the door through which popups are opened. The Open methods
 * fetch from PopupPool and fill in the popup once it has been made, which may be frames later, so
 * their lambdas hold copies of all they need. Callers that come before the interface exists wait
 * in `startCallback` until OnStart. What newcomers and visitors to the overworld shouldn't see is
 * hidden here too.
 */
#include "game/popups/UIManager.h"

#include "engine/scene/Blueprint.h"
#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/StringApi.h"
#include "game/popups/CommonPopup.h"
#include "game/popups/DecisionPopup.h"
#include "game/popups/MainMenuBackButton.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/popups/SideMenu.h"
#include "game/services/FirebaseHelper.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/MainCamera.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UIManager> registeredUIManager;

engine::PerRun<engine::CallbackList<>> startCallback;

}  // namespace

engine::FieldList<UIManager> UIManager::Fields() {
  return ManagerBase::Fields() +
         engine::Fields<&UIManager::canvas, &UIManager::popupLayer, &UIManager::carDeliveryUiLayer,
                        &UIManager::offlineRewardUiLayer, &UIManager::loadingScreen,
                        &UIManager::mainMenuBackButton, &UIManager::rvBoosterObj, &UIManager::gemIcon,
                        &UIManager::rvTicketIcon>();
}

// ---- the interface itself

void UIManager::WaitUntilStart(Callback callback) {
  // Runs at once as soon as there is an instance, even if its OnStart is still to come.
  if (Instance()) {
    callback();
  } else {
    *startCallback += std::move(callback);
  }
}

void UIManager::OnCreated() {
  ManagerBase::OnCreated();
  const auto showBoosts = [this](bool isShown) {
    return engine::Callback<>(this, [this, isShown] {
      if (rvBoosterObj) rvBoosterObj->SetActive(isShown);
    });
  };
  EventCenter::RegisterEvent<OnEnterOverWorldEvent>(showBoosts(false));
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent>(showBoosts(true));
  engine::Facts::Add("stick", *this, [] { return GameJoystick::IsTakenFromPlayer() ? "locked" : "free"; });
  engine::Facts::Add("popup", *this, [] {
    const BasePopup* popup = BasePopup::LastOpened();
    return popup ? popup->Name() : "none";
  });
}

void UIManager::OnStart() {
  // The list is emptied before it is called, so each waiting callback runs once and a later start
  // doesn't repeat it.
  std::exchange(*startCallback, {})();
  if (auto* camera = MainCamera::Instance()) camera->SetCyanBg();
  loadingScreen->SetActive(true);
  SetupSoftCurrencyIcon();
  // Comes last, so that listeners find the loading screen up and the icons set.
  EventCenter::PostEvent<OnInterfaceStartedEvent>();
}

// A newcomer needs to know of nothing that he can't spend yet.
void UIManager::SetupSoftCurrencyIcon() {
  const bool hasShop = EnableFeatureTable::EnableIapStoreFeature();
  const SideMenu* menu = SideMenu::Instance();
  // Gems show with the shop or with the Upgrade button, tickets with the shop alone. SideMenu
  // calls this after each refresh, so the icon follows the button.
  if (gemIcon) gemIcon->SetActive(hasShop || (menu && menu->IsShown(PopUpType::Upgrade)));
  if (rvTicketIcon) rvTicketIcon->SetActive(hasShop);
}

// Shelves and customers ask for their colours as they are made, so that a misspelled one must not keep them
// from it.
engine::Color UIManager::ParseColor(const std::string& text) {
  try {
    // "0.5,0.2,1" gives those three with alpha 1, and a fourth number sets the alpha. Two parts,
    // or a word among them, end at the log line below and give a fully transparent colour.
    const auto parts = framework::StringApi::SplitToArray<float>(text, ',');
    if (parts.size() == 3 || parts.size() == 4) {
      return {parts[0], parts[1], parts[2], parts.size() == 4 ? parts[3] : 1};
    }
  } catch (const engine::ConversionError&) {
  }
  framework::BvDebug::LogError("UIManager", "ParseColor: Error! colorString=" + text);
  return {0, 0, 0, 0};
}

// ---- popups

UIManager::Callback UIManager::BackButton(bool isInteractable) {
  return {this, [this, isInteractable] {
            // Looked up when the callback runs, as the button may be gone by then.
            if (mainMenuBackButton) mainMenuBackButton->SetInteractability(isInteractable);
          }};
}

void UIManager::Fetch(PopUpType type, engine::SceneObject* layer, engine::Answer<BasePopup&> answer) {
  // A null layer means the usual one for popups.
  PopupPool::Instance()->FetchPopupFromPool(type, layer ? layer : popupLayer.Get(), std::move(answer));
}

void UIManager::GiveBack(PopUpType type, BasePopup& popup) {
  PopupPool::Instance()->ReturnPopupToPool(type, &popup);
}

void UIManager::OpenPopUp(PopUpType type, Callback onShow, Callback onClose) {
  Fetch<BasePopup>(type, onClose, [=](BasePopup& popup) {
    // Logged once the popup has been made, so a refused or failed request leaves no entry.
    if (type == PopUpType::RateMe) FirebaseHelper::Instance().LogEvent("open_rateme");
    popup.ShowPopUp(onShow, onClose);
  });
}

void UIManager::OpenCommonPopup(const std::string& message, MessageType type, Callback onShow,
                                Callback onClose) {
  BasePopup::StampClickOpenTime();
  // All messages share the one Common type, so a second one while the first is out is refused by
  // the pool.
  Fetch<CommonPopup>(PopUpType::Common, onClose, [=](CommonPopup& popup) {
    popup.Open(message, type, onClose);
    // Open takes only `onClose`, so `onShow` is called here, right after it.
    onShow();
  });
}

void UIManager::OpenDecisionPopup(const std::string& message, DecisionType type, Callback onShow,
                                  Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<DecisionPopup>(PopUpType::Decision, onClose, [=](DecisionPopup& popup) {
    popup.Open(message, type, onClose);
    onShow();
  });
}

void UIManager::ShowRemotePopup(const engine::Template& popup, Callback onShow, Callback onClose) {
  // Goes past the pool: IsOut doesn't know of this popup, and a second copy isn't refused. The
  // template must contain a BasePopup, as the result of Find is used unasked.
  popup->Copy(popupLayer.Get()).Find<BasePopup>()->ShowPopUp(std::move(onShow), std::move(onClose));
}

}  // namespace game
