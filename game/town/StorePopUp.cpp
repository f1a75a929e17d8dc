/*
 * Runs the page that the town shows for a store. Entering the overworld fetches one page and
 * leaving it gives that page back; in between, UIManager::ShowStorePopup and HideStorePopUp open
 * and close it, and a request that comes before the page does is kept in waiting. ShowPopUp fills
 * the page for a map, plays it in and checks the tutorial, while the next and previous buttons
 * only refill it. The guide arrows depend on currMap and isShow, so both are set before
 * UpdateGuideArrows runs.
 */
#include "game/town/StorePopUp.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/popups/UIManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/progression/UnlockManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"
#include "game/texts/Wording.h"
#include "game/town/OverWorldManager.h"
#include "game/town/PrestigeOffer.h"
#include "game/town/TownStore.h"
#include "game/tutorial/TutorialPointers.h"
#include "game/tutorial/TutorialProperties.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;
using Text = LocalizationHelperBase;

const engine::Registered<StorePopUp> registeredStorePopUp;

engine::PerRun<engine::Ref<StorePopUp>> instance;
// Kept outside the page, so it can be set before there is one. As long as it names a store,
// CheckTutorial stays quiet and the arrows lead there instead.
engine::PerRun<MapName> targetStore([] { return MapName::None; });

constexpr float kPageTime = 0.6f;

}  // namespace

void StorePopUp::SetPopupType() {
  popUpType = PopUpType::Store;
}

engine::FieldList<StorePopUp> StorePopUp::Fields() {
  using P = StorePopUp;
  return BasePopup::Fields() +
         engine::Fields<&P::titleText, &P::storeImage, &P::progressBar, &P::progressText, &P::incomePanel,
                        &P::simplifiedIncomeOj, &P::incomePerMinText, &P::maxStorageText,
                        &P::originalIncomeObj, &P::incomeAmountText, &P::collectBtn, &P::noProgressPanel,
                        &P::lockedPanel, &P::lockedText, &P::wrapButton, &P::nextBtn, &P::prevBtn,
                        &P::prestige, &P::animator, &P::preStoreButtonGuideArrow,
                        &P::nextStoreButtonGuideArrow, &P::wrapButtonGuideArrow>();
}

engine::HandlerList StorePopUp::Handlers() {
  using P = StorePopUp;
  return BasePopup::Handlers() +
         engine::Handlers<&P::OnClickNextButton, &P::OnClickPrevButton, &P::OnClickWrapButton,
                          &P::OnClickCollectButton, &P::HidePopUpAnimCallback>();
}

StorePopUp* StorePopUp::Instance() {
  return instance->Get();
}
MapName StorePopUp::TargetStore() {
  return *targetStore;
}
void StorePopUp::SetTargetStore(MapName store) {
  *targetStore = store;
}

void StorePopUp::OnCreated() {
  BasePopup::OnCreated();
  *instance = this;
  EventCenter::RegisterEvent<LocalizationUpdateEvent, &StorePopUp::OnLocalizationUpdate>(this);
}

void StorePopUp::OnDestroyed() {
  // The tutorial may still hold the player when the page goes, and the press that would free him
  // can't come any more.
  GameJoystick::OnTutorialLockMovement(false);
  *targetStore = MapName::None;
}

// ---- coming and going

void StorePopUp::Log(const std::string& state, const std::string& choice) const {
  const bool isShown = state == "show";
  Localytics::Log_InteractWithPopUp(state, "overworld_store_popup", choice, "overworld",
                                    isShown ? SecondsSinceClick() : 0, isShown ? 0 : SecondsShown(), "none");
}

void StorePopUp::ShowPopUp(MapName map) {
  Log("show", "show");
  StampStartTime();
  if (map != currMap) RefreshPopupWithNoAnim(map);
  // A page that is already up changes its store without being announced or played in a second
  // time.
  if (!std::exchange(isShow, true)) {
    EventCenter::PostEvent<OnShowPopUpWithoutLockMovementEvent>();
    Owner().SetActive(true);
    PlayAnimation(true);
  }
  CheckTutorial();
}

// Unlike the close button, this works under a tutorial lock and logs nothing: it is for the car
// that leaves.
void StorePopUp::HidePopUp() {
  if (isShow) Close();
}

void StorePopUp::OnClickCloseButton() {
  if (GameJoystick::IsTutorialLocked() || !isShow) return;
  CheckIfCloseLastPopup();
  Log("confirm", "close");
  Close();
}

void StorePopUp::Close() {
  // Cleared before the animation, since PlayAnimation updates the arrows and they go out by this
  // flag.
  isShow = false;
  EventCenter::PostEvent<OnClosePopupEvent>();
  PlayAnimation(false);
}

void StorePopUp::PlayAnimation(bool isShown) {
  if (!WeakDevice::Is()) {
    animator->SetBool("Show", isShown);
  } else if (!isShown) {
    // No animation runs on a weak device, so the step that switches the page off is called
    // directly.
    HidePopUpAnimCallback();
  }
  UpdateGuideArrows();
}

// ---- what it says

void StorePopUp::RefreshPopupWithNoAnim(MapName map) {
  // Set first: the arrows are worked out from it at the end of this method.
  currMap = map;
  const bool isUnlocked = TownStore::IsOpen(map);
  // The name needs both: the store is open to the player and the configuration has it available.
  // Otherwise the title reads as locked.
  titleText->Text = isUnlocked && StoreConfigTable::Instance().CheckMapAvailable(map)
                        ? TownStore::Title(map)
                        : Text::GetText("Locked");
  if (const auto* catalogue = InGameDataManager::Instance()) storeImage->Show(catalogue->GetStoreImage(map));
  RefreshIncomeInfo(map, isUnlocked);
  wrapButton->Owner().SetActive(isUnlocked);
  prestige->Show(map);
  UpdateGuideArrows();
}

void StorePopUp::OnLocalizationUpdate() {
  // Before the first store is shown there is nothing to put into the new language.
  if (currMap != MapName::None) RefreshPopupWithNoAnim(currMap);
}

void StorePopUp::RefreshIncomeInfo(MapName map, bool isUnlocked) {
  // All three go off first and then one comes on: locked, income or no progress. The collect
  // button starts off as well, and only SetIncomePanel can switch it on again.
  for (const auto& panel : {incomePanel, noProgressPanel, lockedPanel}) panel->SetActive(false);
  collectBtn->Interactable = false;
  if (!isUnlocked) return SetLockedObj(map);
  if (HasIncome(map)) return SetIncomePanel(map);
  noProgressPanel->SetActive(true);
  SetStoreProgress(0);
}

bool StorePopUp::HasIncome(MapName map) const {
  return StoreProgressManager::Instance().GetStoreProgress(map) > 0;
}
bool StorePopUp::CollectsIncome() const {
  return !EnableFeatureTable::EnableSimplifiedTownMap();
}

void StorePopUp::SetStoreProgress(float progress) {
  progressBar->Value = progress;
  // Takes a share from 0 to 1 and shows whole percent: 0.426 becomes 43. Under the default
  // rounding mode a half goes to the even number, so 0.125 becomes 12.
  progressText->Text =
      Text::FormatText("StoreProgressText", static_cast<int>(std::nearbyint(progress * 100)));
}

void StorePopUp::SetIncomePanel(MapName map) {
  incomePanel->SetActive(true);
  SetStoreProgress(StoreProgressManager::Instance().GetStoreProgress(map));
  const int limit = IncomeUtility::GetLimitIncome(map);
  const bool collects = CollectsIncome();
  // The amount in store is shown only where it can be collected here and there is a limit above
  // zero; the simplified view takes its place where nothing is collected.
  originalIncomeObj->SetActive(collects && limit > 0);
  simplifiedIncomeOj->SetActive(!collects);
  // A rate below one is shown as one.
  Wording::Put(*incomePerMinText, "PerMinute", std::max(1, IncomeUtility::GetIncomePerMinute(map)));
  Wording::Put(*maxStorageText, "UpTo", limit);
  incomeAmountText->Text =
      engine::Format("<size=+47>{0:N0}</size>/{1:N0} {2}", IncomeUtility::GetCurrIncome(map), limit,
                     Text::GetText("Upgrade_Max"));
  collectBtn->Interactable = collects && IncomeUtility::isIncomeReady(map);
}

void StorePopUp::SetLockedObj(MapName map) {
  lockedPanel->SetActive(true);
  SetStoreProgress(0);
  const std::string before = TownStore::Name(TownStore::Before(map));
  // A store with no named one before it gets no hint about what to open first.
  lockedText->Owner().SetActive(!before.empty());
  lockedText->Text = Text::FormatText("StoreUnlockHint", before);
}

// ---- what is pressed

void StorePopUp::OnClickNextButton() {
  if (auto* town = OverWorldManager::Instance()) Turn(town->GetNextStore(), "next_store");
}
void StorePopUp::OnClickPrevButton() {
  if (auto* town = OverWorldManager::Instance()) Turn(town->GetPrevStore(), "prev_store");
}

void StorePopUp::Turn(MapName map, const std::string& choice) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Log("confirm", choice);
  // Refills the open page directly, so paging neither plays it in again nor starts the tutorial
  // check.
  RefreshPopupWithNoAnim(map);
}

void StorePopUp::OnClickWrapButton() {
  if (currMap == MapName::None) return;
  Log("confirm", "enter_store");
  // CheckTutorial asks for this flag, so once the player has gone in by this button the pointers
  // to the second store stay away.
  if (currMap == MapName::Map2_Bakery) Saved::IsFirstEnterStore2.Set(false);
  TownStore::Enter(currMap);
}

void StorePopUp::OnClickCollectButton() {
  EventCenter::PostEvent<OnClaimCashEvent>();
  IncomeUtility::ClaimIdleIncome(currMap, "townmap_store", "overworld_store_popup", false);
  // Drawn anew after the claim, so that the amount and the collect button follow what is left.
  RefreshPopupWithNoAnim(currMap);
}

// ---- the way to the second store

void StorePopUp::CheckTutorial() {
  // Leads to the second store in up to two steps: from the first store's page to the next button,
  // then to the way in. It runs only while no other target is set, the feature is on, and the
  // second store is open but not yet entered.
  TutorialPointers* pointers = TutorialPointers::Instance();
  if (!pointers || TargetStore() != MapName::None || !EnableFeatureTable::EnableStoreEnterTutorial() ||
      !Saved::IsFirstEnterStore2() || !TownStore::IsOpen(MapName::Map2_Bakery)) {
    return;
  }
  if (currMap == MapName::Map2_Bakery) return PointToEntrance();
  // Whoever has driven up to another one only looks about: its next page leads further away.
  if (currMap != MapName::Map1_FarmersMarket) return;
  const engine::Callback<> onPaged = engine::Callback<>::To<&StorePopUp::PointToEntrance>(this);
  // The player is held only if the pointer really came up; else he would stand locked with nothing
  // to press.
  if (pointers->ShowTutorialUI(nextBtn.Get(), TutorialArowUIPosition::TOP, onPaged)) {
    GameJoystick::OnTutorialLockMovement(true);
  }
}

void StorePopUp::PointToEntrance() {
  TutorialPointers* pointers = TutorialPointers::Instance();
  const engine::Callback<> onEntered(this, [] { GameJoystick::OnTutorialLockMovement(false); });
  // The lock follows the pointer: if none is shown, this also frees the player whom the first step
  // had locked. Pressing the button frees him otherwise.
  GameJoystick::OnTutorialLockMovement(
      pointers && pointers->ShowTutorialUI(wrapButton.Get(), TutorialArowUIPosition::BOTTOM, onEntered));
}

void StorePopUp::UpdateGuideArrows() {
  // A set target takes precedence over the tutorial arrows below.
  if (TargetStore() != MapName::None) return ShowArrowsToTarget(TargetStore());
  if (!EnableFeatureTable::EnableStoreEnterTutorial() || !Saved::EnableTutorialArrow()) return;
  const bool canBuyNext = StoreConfigTable::Instance().CheckNextMapUnlockAndAffordable();
  const bool isNewestHome =
      currMap == Saved::CurrentMap() && currMap == StoreConfigTable::GetNewestUnlockMap();
  // As long as the next store can't be bought, a page that isn't open yet points back, and the
  // page of the newest store points to the way back into it if the player came from there.
  preStoreButtonGuideArrow->SetActive(isShow && !canBuyNext && !TownStore::IsOpen(currMap));
  if (auto* pointers = TutorialPointers::Instance()) {
    pointers->ShowOverworldBackButtonTutorialArrow(isShow && !canBuyNext && isNewestHome);
  }
}

// Whichever way around is shorter.
void StorePopUp::ShowArrowsToTarget(MapName target) {
  const OverWorldManager* town = OverWorldManager::Instance();
  const int shown = static_cast<int>(currMap);
  const int wanted = static_cast<int>(target);
  // With 6 stores, page 1 shown and 5 wanted, it is 6 + 1 - 5 = 2 pages back against 4 forth, so
  // the arrow points back; with 2 wanted it is 5 against 1, so it points forth. A tie goes forth.
  const int back = (town ? town->StoreNum() : 0) + shown - wanted;
  const int forth = wanted - shown - (target > MapName::Map6_FastFoodRestaurant ? 1 : 0);
  const bool isBack = wanted < shown || back < forth;
  const bool isThere = currMap == target;
  preStoreButtonGuideArrow->SetActive(isShow && !isThere && isBack);
  nextStoreButtonGuideArrow->SetActive(isShow && !isThere && !isBack);
  if (isThere || !isShow) wrapButtonGuideArrow->SetActive(isShow);
}

// ---- by itself

void StorePopUp::AutoPlay_EnterNextMapPage() {
  StartTask(EnterNextMap());
}

engine::FrameTask StorePopUp::EnterNextMap() {
  const MapName next = UnlockManager::GetNextMap();
  // Pages through the same handler as a press, and waits after each one: three pages take three
  // presses and at least 1.8 seconds before it goes in. The loop ends only when paging has reached
  // that map.
  while (currMap != next) {
    OnClickNextButton();
    co_await engine::Seconds(kPageTime);
  }
  OnClickWrapButton();
}

// ---- how the game opens it

namespace {

// The page that the town shows before a store, of either kind.
struct StorePage {
  engine::Ref<StorePopUp> popup;
  // Remembered from the fetch, because the page must go back to the pool under the same type it
  // came with.
  PopUpType type = PopUpType::Invalid;
  std::optional<MapName> waiting;  // to be shown once it has come
};
engine::PerRun<StorePage> page;

void FetchPage() {
  RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  // Brought up to date first, since the kind of page is chosen by it below.
  remodel.UpdateStatus();
  UIManager* interface = UIManager::Instance();
  if (EnableFeatureTable::EnableSimplifiedTownMap() || !interface) return;
  page->type = remodel.IsEnableRemodelSystem() ? PopUpType::RemodelStore : PopUpType::Store;
  interface->Fetch<StorePopUp>(page->type, {}, [interface](StorePopUp& popup) {
    // Set before the waiting request is served, or ShowStorePopup would find no page and put the
    // request off again.
    page->popup = &popup;
    if (const auto map = std::exchange(page->waiting, {})) interface->ShowStorePopup(*map);
  });
}

void ReturnPage() {
  if (page->popup) PopupPool::Instance()->ReturnPopupToPool(page->type, page->popup.Get());
  // From here on a request waits for the next page instead of reaching the one given back.
  page->popup = {};
}

const framework::Hears<OnEnterOverWorldEvent, &FetchPage> fetchesPage;
const framework::Hears<OnLeaveOverWorldEvent, &ReturnPage> returnsPage;

}  // namespace

void UIManager::ShowStorePopup(MapName map) {
  if (!page->popup) {
    // There is room for one request, so the latest store replaces an earlier one.
    page->waiting = map;
    return;
  }
  // Stamped before ShowPopUp, which logs the seconds since the click.
  BasePopup::StampClickOpenTime();
  page->popup->ShowPopUp(map);
  EventCenter::PostEvent(OnShowPopupEventWithData{.popUpType = page->type, .thisPopup = page->popup});
}

void UIManager::HideStorePopUp() {
  // If the car has left before the page came, the page must not come up afterwards.
  page->waiting.reset();
  if (page->popup) page->popup->HidePopUp();
}

}  // namespace game
