/*
 * Keeps a bar's text in step with the wallet and counts towards new amounts. A change stores its
 * target, then either waits for a hold to end, sends icons flying, or counts at once. isCountDue_
 * marks a change that waits; the first arrival, the end of a fly-in and a timeout all call
 * StartCounting, which clears the mark, so whichever comes first does the counting. Init has to
 * run before the bar follows events. The plus button and the bar's visibility are governed by
 * events of their own.
 */
#include "game/wallet/CurrencyUI.h"

#include <cmath>

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/TargetPackType.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/CurrencyFlyIns.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::SceneObjectApi;

constexpr double kStepSeconds = 0.1;
constexpr int kShortWay = 10;  // gone by ones
constexpr float kLongestDelay = 10;

// Currencies other than Gem and RvTicket lead to the Money page.
TargetPackType ConvertCurrencyTypeToIAPPackType(CurrencyType type) {
  switch (type) {
    case CurrencyType::Gem: return TargetPackType::Gem;
    case CurrencyType::RvTicket: return TargetPackType::RvTicket;
    default: return TargetPackType::Money;
  }
}

}  // namespace

engine::FieldList<CurrencyUI> CurrencyUI::Fields() {
  return engine::Fields<&CurrencyUI::canvasGroup, &CurrencyUI::currencyText, &CurrencyUI::icon,
                        &CurrencyUI::plusButton, &CurrencyUI::barPulseAnimator>();
}

void CurrencyUI::Init() {
  ShowPresentAmount();
  RefreshPlusButton();
  // Init can be called again to refresh the bar; the handlers are registered only the first time.
  if (std::exchange(isInit_, true)) return;
  EventCenter::RegisterEvent<OnCurrencyUpdated, &CurrencyUI::PlayChangeCurrencyAnim>(this);
  EventCenter::RegisterEvent<OnShowingTutorialMask, &CurrencyUI::OnTutorialMask>(this);
  EventCenter::RegisterEvent<OnFrontPopupChangedEvent, &CurrencyUI::RefreshPlusButton>(this);
  EventCenter::RegisterEvent<LockMainMenuEvent, &CurrencyUI::OnLockPlusButton>(this);
  EventCenter::RegisterEvent<OnDelayCurrencyUpdateAnim, &CurrencyUI::DelayCurrencyUpdateAnim>(this);
  EventCenter::RegisterEvent<OnNanoTokenPopupVisibleEvent, &CurrencyUI::OnNanoTokenShopVisible>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CurrencyUI::ShowPresentAmount>(this);
  EventCenter::RegisterEvent<SetGahcaResultNanoTokenVisibleEvent,
                             &CurrencyUI::OnSetGatchaResultScreenNanoTokenVisible>(this);
  EventCenter::RegisterEvent<OnCurrencyMoveToBarEvent, &CurrencyUI::OnCurrencyMoveToBar>(this);
  EventCenter::RegisterEvent<OnMapInitializedEvent, &CurrencyUI::OnMapInitialized>(this);
  EventCenter::RegisterEvent<UpdateCurrencyUiText, &CurrencyUI::CheckIfUpdateValueText>(this);
  EventCenter::RegisterEvent<CollectCurrencyAnimationEvent, &CurrencyUI::OnFlyIn>(this);
  EventCenter::RegisterEvent<OnPopupRequestedTwiceEvent, &CurrencyUI::UnlockMenu>(this);
}

// While it was hidden it has followed nothing.
void CurrencyUI::OnEnabled() {
  if (isInit_) ShowPresentAmount();
}

// A bit test, so a value that joins several currencies fits the bar of each.
bool CurrencyUI::IsOf(CurrencyType types) const {
  return static_cast<int>(GetCurrencyType()) & static_cast<int>(types);
}

glm::vec3 CurrencyUI::FlyInPosition() const {
  return icon ? icon->Owner().Position() : Owner().Position();
}

// ---- the amount

std::string CurrencyUI::TextOf(int amount) const {
  return engine::Format("{0:N0}", amount);
}

int CurrencyUI::PresentAmount() const {
  return Wallet::Of(GetCurrencyType()).Amount();
}

void CurrencyUI::SetCurrencyText(int amount) {
  currencyText->Text = TextOf(amount);
}

void CurrencyUI::ShowPresentAmount() {
  // A count still running would write over the text at its next step. Clearing the mark below
  // makes a later arrival start no count for this change.
  StopTask(currencyAnimFrameTask);
  isCountDue_ = false;
  SetCurrencyText(PresentAmount());
}

void CurrencyUI::PlayChangeCurrencyAnim(OnCurrencyUpdated& event) {
  if (!IsOf(event.type) || !Owner().IsActive()) return;
  // Stored before the checks below, because a running count reads it at each step.
  targetAmount = event.targetAmount;
  if (currencyAnimFrameTask) return;  // it goes on to the new amount
  // While a change waits, later ones keep its start: 100 to 150 and then 150 to 180 is counted
  // from 100 to 180.
  if (!std::exchange(isCountDue_, true)) initAmount = event.initAmount;

  const bool hasFlyIns = EnableFeatureTable::EnableNonLEDCollectAnim();
  // The change stays due; EndDelay or an arriving icon starts the count later.
  if (isDelayAnim && hasFlyIns) return;
  const bool isGain = event.targetAmount > event.initAmount;
  CurrencyFlyIns* flyIns = CurrencyFlyIns::Instance();
  // False means that nothing will fly, so no arrival would start the count, and it starts right
  // away below. If the load fails later, the end event reaches OnFlyIn instead.
  if (isGain && !event.IsNoAnim && hasFlyIns && flyIns && flyIns->PlayCollectCurrencyAnim(GetCurrencyType()))
    return;
  StartCounting();
}

void CurrencyUI::StartCounting() {
  // The mark is cleared even when the bar is inactive; OnEnabled then shows the wallet's amount
  // without a count.
  if (!std::exchange(isCountDue_, false) || !Owner().IsActive()) return;
  if (WeakDevice::Is()) return SetCurrencyText(targetAmount);
  if (targetAmount > initAmount) Pulse();
  StartTask(currencyAnimFrameTask, C_ChangeMoneyAnim());
}

// The amounts are read anew at each step, since they may change on the way.
engine::FrameTask CurrencyUI::C_ChangeMoneyAnim() {
  double current = initAmount;
  const auto way = [this] { return static_cast<double>(targetAmount) - initAmount; };
  // The direction is judged anew each time. If a count from 100 to 200 has reached 150 and the
  // target becomes 120, the loop ends and the line after it sets 120.
  while ((way() > 0 && current < targetAmount) || (way() < 0 && current > targetAmount)) {
    co_await engine::Seconds(kStepSeconds);
    // A way longer than kShortWay moves by a fixed share of the whole way per step, a shorter one
    // by ones: 5 to 8 shows 6, 7, 8, a tenth of a second apart.
    current +=
        std::abs(way()) > kShortWay ? way() * Constant::CURRENCY_CHANGE_RATIO : std::copysign(1, way());
    SetCurrencyText(static_cast<int>(std::ceil(current)));
  }
  // The last step can go past the target, so the exact amount is set at the end.
  SetCurrencyText(targetAmount);
}

void CurrencyUI::Pulse() {
  if (barPulseAnimator) barPulseAnimator->Play("BarPulse");
}

// ---- what flies in

void CurrencyUI::DelayCurrencyUpdateAnim(OnDelayCurrencyUpdateAnim& event) {
  if (!IsOf(event.CurrencyType)) return;
  const SceneObjectApi::Context root(framework::GlobalContext::Instance());
  // Each event replaces the timeout of the one before, so an old one can't end a newer hold early.
  SceneObjectApi::BvStopFrameTask(root, delayAnimTimeoutFrameTask);
  isDelayAnim = event.IsDelayAnim;
  // Whoever lets go of the bar sends something flying, which may still fail.
  if (!isDelayAnim && !isCountDue_) return;
  // Runs both for a hold and for its release with a change still due. If no release or arrival
  // follows, EndDelay shows the new amount anyway.
  delayAnimTimeoutFrameTask =
      SceneObjectApi::DelayCallback(root, kLongestDelay, engine::Callback<>::To<&CurrencyUI::EndDelay>(this));
}

void CurrencyUI::EndDelay() {
  isDelayAnim = false;
  StartCounting();
}

void CurrencyUI::OnCurrencyMoveToBar(OnCurrencyMoveToBarEvent& event) {
  // An inactive bar needs no count, since it reads the wallet when it is enabled.
  if (!IsOf(event.CurrencyType) || !Owner().IsActive()) return;
  Pulse();
  StartCounting();
}

// One that ends without having arrived still leaves the amount to be shown.
void CurrencyUI::OnFlyIn(CollectCurrencyAnimationEvent& event) {
  // If the first arrival has already started the count, the mark is clear and this does nothing.
  if (!event.IsStart && IsOf(event.CurrencyType)) StartCounting();
}

// ---- the way to the shop

void CurrencyUI::OnPlusButtonClicked() {
  // Locked before the event is posted, so that an unlock called while it is being handled isn't
  // undone. Both callbacks release the same lock, as does a popup that is requested twice.
  menuLock_.Set(true);
  BasePopup::StampClickOpenTime();
  const auto unlock = engine::Callback<>::To<&CurrencyUI::UnlockMenu>(this);
  EventCenter::PostEvent(OnMoreWantedEvent{
      .Page = ConvertCurrencyTypeToIAPPackType(GetCurrencyType()), .Shown = unlock, .Closed = unlock});
  Localytics::Log_InteractWithMenu("other", "mainmenu", "open_iap_store");
  FirebaseHelper::Instance().LogEvent("open_iap_store");
}

// A popup that lies beside the game, such as a delivery's order, leaves it to be pressed.
void CurrencyUI::RefreshPlusButton() {
  if (!plusButton) return;
  // All four conditions must hold. Changes of the front popup and of the tutorial mask call this
  // again.
  plusButton->Owner().SetActive(BasePopup::InFront().empty() && IsSold() && !isShowingTutorialMask &&
                                EnableFeatureTable::EnableIapStoreFeature());
}

void CurrencyUI::OnTutorialMask(OnShowingTutorialMask& event) {
  isShowingTutorialMask = event.IsShowing;
  RefreshPlusButton();
}

void CurrencyUI::OnLockPlusButton(LockMainMenuEvent& event) {
  if (plusButton && EnableFeatureTable::EnableIapStoreFeature()) plusButton->Interactable = !event.IsLock;
}

// Lifts a lock that LockMainMenuEvent may have left on the button.
void CurrencyUI::OnMapInitialized() {
  if (plusButton) plusButton->Interactable = true;
}

// ---- screens that show the amount themselves

void CurrencyUI::SetBarVisible(bool isVisible) {
  if (!canvasGroup) return;
  // The bar is made invisible rather than inactive, so it goes on following changes, which the
  // handlers above ignore on an inactive bar.
  canvasGroup->Interactable = isVisible;
  canvasGroup->Alpha = isVisible ? 1 : 0;
}

void CurrencyUI::OnNanoTokenShopVisible(OnNanoTokenPopupVisibleEvent& event) {
  if (Owner().IsActive()) SetBarVisible(!event.IsVisible);
}

void CurrencyUI::OnSetGatchaResultScreenNanoTokenVisible(SetGahcaResultNanoTokenVisibleEvent& event) {
  SetBarVisible(!event.IsVisible);
}

void CurrencyUI::CheckIfUpdateValueText(UpdateCurrencyUiText& event) {
  // Compares for equality, unlike IsOf, so a value that joins several currencies doesn't match a
  // bar of one.
  if (event.targetType == GetCurrencyType()) ShowPresentAmount();
}

}  // namespace game
