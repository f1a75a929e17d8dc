/*
 * Runs the popup with the current car's order, and the UIManager functions that fetch, open and
 * return it. InitUI fills it for a new car; after that, amounts, timer and completion change their
 * own parts. The claim buttons stay locked until OnComplete, and a claim locks them again before
 * it asks the manager. The one view is kept in `shown`, together with a wish to open it that came
 * too early and the task that waits for other popups to close.
 */
#include "game/store/deliveries/CarDeliveryUIView.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/ads/RvButtonGroup.h"
#include "game/popups/PopupAnimationController.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/popups/UIManager.h"
#include "game/services/Localytics.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryMenu.h"
#include "game/store/deliveries/CarDeliveryNeedUI.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CarDeliveryUIView> registeredCarDeliveryUIView;

constexpr glm::vec2 kPanelSize{973, 694};  // without a line
constexpr float kLineHeight = 106;

CarDeliveryManager& Cars() {
  return *CarDeliveryManager::Instance();
}

void Log(const std::string& state, const std::string& choice, float loadingTime, float time) {
  Localytics::Log_InteractWithPopUp(state, "car_delivery", choice, "mainmenu", loadingTime, time, "none");
}

}  // namespace

void CarDeliveryUIView::SetPopupType() {
  popUpType = PopUpType::CarDelivery;
}

engine::FieldList<CarDeliveryUIView> CarDeliveryUIView::Fields() {
  using V = CarDeliveryUIView;
  return BasePopup::Fields() +
         engine::Fields<&V::_customerNeedUIs, &V::waitTimeText, &V::deliveryPriceText, &V::leMoneyIcon,
                        &V::moneyIcon, &V::collectButtonTextNormalColor, &V::dynamicPanelScale, &V::claims,
                        &V::collectBtn, &V::rvButtonGroup, &V::rvCollectButtonText>();
}

engine::HandlerList CarDeliveryUIView::Handlers() {
  return BasePopup::Handlers() + engine::Handlers<&CarDeliveryUIView::OnClickCollectButton>();
}

void CarDeliveryUIView::OnCreated() {
  BasePopup::OnCreated();
  EventCenter::RegisterEvent<OnCarDeliveryTimerUpdate, &CarDeliveryUIView::UpdateWaitTime>(this);
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&CarDeliveryUIView::CollectBonus>(this);
}

// ---- the order

void CarDeliveryUIView::InitUI() {
  // OnEnabled reads this flag, so at the next opening the buttons of the last order are hidden.
  isBtnActivated = false;
  CarDeliveryManager::SetPopupHasBeenOpened(true);
  Wording::Put(*rvCollectButtonText, [] { return LocalizationHelperBase::GetText("Claim") + " 3x"; });
  // Must run before the price is written, since it sets deliveryPriceValue.
  UpdateCarNeeds();
  UpdateWaitTime();
  deliveryPriceText->Text = engine::Format("{0:N0}", deliveryPriceValue);
  UpdateButtonsInteracterble(isBtnActivated);
  leMoneyIcon->SetActive(SceneLoader::IsLiveEventLevel());
  moneyIcon->SetActive(!SceneLoader::IsLiveEventLevel());
}

void CarDeliveryUIView::UpdateCarNeeds() {
  // All rows are emptied first, because ShowNeed turns on just those that the new order fills.
  for (const auto& row : _customerNeedUIs) row->ResetUI(collectButtonTextNormalColor);
  deliveryPriceValue = Cars().GetDeliveryValue(-1);
  const auto* order = Cars().CurrentCarDeliveryNeeds();
  // Without an order there are no lines, and the panel keeps its bare height.
  const size_t num = order ? std::min(order->deliveryNeeds.size(), _customerNeedUIs.size()) : 0;
  for (size_t i = 0; i < num; ++i) _customerNeedUIs[i]->ShowNeed(order->deliveryNeeds[i]);
  // Three lines make it 694 + 3 * 106 = 1012 high.
  dynamicPanelScale->Size = kPanelSize + glm::vec2(0, kLineHeight * static_cast<float>(num));
}

void CarDeliveryUIView::UpdateUIForAmount(int itemId, int amount) {
  const auto row = std::ranges::find_if(
      _customerNeedUIs, [&](const auto& candidate) { return candidate->resourceId == itemId; });
  // A good without a row is ignored.
  if (row != _customerNeedUIs.end()) (*row)->SetAmount(amount);
}

void CarDeliveryUIView::UpdateWaitTime() {
  CarExitTimer::Write(*waitTimeText);
}

// ---- the buttons

void CarDeliveryUIView::OnComplete() {
  // Kept for OnEnabled: an order may be completed while the popup is closed, and the buttons must
  // be there when it opens.
  isBtnActivated = true;
  EnableButtons(true);
  UpdateButtonsInteracterble(true);
}

void CarDeliveryUIView::UpdateButtonsInteracterble(bool isInteractable) {
  collectBtn->Interactable = isInteractable;
  rvButtonGroup->SetInteractable(isInteractable);
}

void CarDeliveryUIView::EnableButtons(bool isEnabled) {
  claims->SetActive(isEnabled);
}

void CarDeliveryUIView::BeginToClaim(const std::string& choice) {
  Log("confirm", choice, 0, SecondsShown());
  // Locked before the manager is asked, so a second tap cannot start another claim meanwhile.
  UpdateButtonsInteracterble(false);
}

void CarDeliveryUIView::OnClickCollectButton() {
  BeginToClaim("collect_money");
  const bool isLogged = EnableFeatureTable::EnableGetDeliverMoneyDirectly();
  if (isLogged) CarDeliveryClaims::LogIncome(IAPLoggingState::Attempt, deliveryPriceValue);
  // The check pays out and must stay on the left: behind isLogged it would not run at all when
  // logging is off.
  if (!Cars().CheckDeliveryOrder(deliveryPriceValue, -1) && isLogged) {
    CarDeliveryClaims::LogIncome(IAPLoggingState::Fail, deliveryPriceValue, "tasks_not_completed");
  }
}

void CarDeliveryUIView::CollectBonus(RvPayment payment) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // The way of paying chooses the word in the log and the manager's call. Gems alone pass on their
  // price, and whatever is neither ticket nor gem counts as "rv".
  switch (payment) {
    case RvPayment::Ticket:
      BeginToClaim("skipit_collect_money");
      return Cars().CheckDeliveryWithSkipitBonus(deliveryPriceValue, -1);
    case RvPayment::Gem:
      BeginToClaim("gem_collect_money");
      return Cars().CheckDeliveryOrderWithGemBonus(deliveryPriceValue, -1, payment.Price);
    default:
      BeginToClaim("rv_collect_money");
      return Cars().CheckDeliveryOrderWithRVBonus(deliveryPriceValue, -1);
  }
}

// ---- how it comes and goes

void CarDeliveryUIView::OnEnabled() {
  // HidePopup leaves this set when it switches the object off. Without the reset, IsShown would
  // stay false and the close button dead.
  isHiding = false;
  Log("show", "show", SecondsSinceClick(), 0);
  StampStartTime();
  // Written at once, so that no old time stands there until the next timer event.
  UpdateWaitTime();
  EnableButtons(isBtnActivated);
  UpdateButtonsInteracterble(isBtnActivated);
  OpenBesideGame();
  EventCenter::PostEvent(OnShowPopupEventWithData{.popUpType = popUpType, .thisPopup = this});
  animationController->PlayShowAnimation();
}

// It lies where the thumb is.
void CarDeliveryUIView::OnPressed(const engine::Touch& touch) {
  // The finger goes on to the joystick, so a touch that lands on the popup still steers the
  // player.
  if (auto* stick = GameJoystick::Instance()) stick->TakeFinger(touch.finger);
}

void CarDeliveryUIView::OnClickCloseButton() {
  // A second tap during the hide animation would post and log the closing again.
  if (isHiding) return;
  EventCenter::PostEvent<OnClosePopupEvent>();
  Log("confirm", "close", 0, SecondsShown());
  CarDeliveryManager::ShowCarDeliveryButton(true, /*onlyTimer=*/true);
  HidePopup();
}

void CarDeliveryUIView::HidePopup() {
  // The first call sets the flag and later ones return, so the animation starts once for each
  // opening.
  if (std::exchange(isHiding, true)) return;
  CheckIfCloseLastPopup();
  // The object stays active until the animation ends, while IsShown already says no.
  animationController->PlayHideAnimation({this, [this] { Owner().SetActive(false); }});
}

// ---- how the game opens it

namespace {

struct Shown {
  engine::Ref<CarDeliveryUIView> view;
  bool isWanted = false;  // before it has come
  engine::TaskHandle waiting;
};
engine::PerRun<Shown> shown;

engine::FrameTask ShowWhenNoOtherPopup() {
  while (BasePopup::PopupNum() > 0) co_await engine::NextFrame();
  // The view may have been returned during the wait.
  if (!shown->view) co_return;
  // Stamped before the view is activated, because OnEnabled logs the seconds since the click.
  BasePopup::StampClickOpenTime();
  shown->view->Owner().SetActive(true);
}

void StopWaiting() {
  // Clearing the handle lets a later request start a new wait.
  engine::FrameTasks::Stop(std::exchange(shown->waiting, {}));
}
// Stops a popup that is still waiting from opening after the player has entered the over world.
const framework::Hears<OnEnterOverWorldEvent, &StopWaiting> stopsWaiting;

}  // namespace

void UIManager::InitCarDeliveryUi(engine::Callback<CarDeliveryUIView&> callback) {
  const auto init = [callback](CarDeliveryUIView& view) {
    view.InitUI();
    // Makes up for a request to show that came before there was a view.
    if (shown->isWanted) view.Owner().SetActive(true);
    callback(view);
  };
  if (shown->view) return init(*shown->view);
  const auto keep = [init](CarDeliveryUIView& view) {
    // Stored before init runs, so that the callback can already find the view through UIManager.
    shown->view = &view;
    init(view);
  };
  Fetch<CarDeliveryUIView>(PopUpType::CarDelivery, {}, keep, carDeliveryUiLayer.Get());
}

void UIManager::ReturnCarDeliveryUi() {
  // The pool needs the view, so it is handed back before the reference is cleared.
  PopupPool::Instance()->ReturnPopupToPool(PopUpType::CarDelivery, shown->view.Get());
  shown->isWanted = false;
  shown->view = {};
}

// Waits until no popup is open, which may be itself on its way out.
void UIManager::ShowCarDeliveryUI(bool isShown) {
  // Must come first: a popup that still waits is not shown, so the comparison below would return
  // and leave the task running.
  if (!isShown) StopWaiting();
  if (!shown->view) {
    // The latest request wins, and InitCarDeliveryUi acts on it.
    shown->isWanted = isShown;
  } else if (shown->view->IsShown() == isShown) {
    return;
  } else if (!isShown) {
    shown->view->HidePopup();
  } else if (!shown->waiting) {
    StartTask(shown->waiting, ShowWhenNoOtherPopup());
  }
}

CarDeliveryUIView* UIManager::GetCarDeliveryUIView() const {
  return shown->view.Get();
}

}  // namespace game
