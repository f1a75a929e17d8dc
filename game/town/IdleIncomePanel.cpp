#include "game/town/IdleIncomePanel.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/liveevents/LiveEventUIAssetReferences.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/UIManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/IAPManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/town/IdleIncomePanelElement.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

const engine::Registered<IdleIncomePanel> registeredIdleIncomePanel;
engine::PerRun<bool> wasShown;
engine::PerRun<bool> isFirstVisit;  // to the store where he is

// Whoever owns nothing here yet has come to look around, and not to count money.
void LookAround() {
  const MapName map =
      SceneLoader::IsLiveEventLevel() ? MapName::LiveEvent : PlayerPrefsProperties::CurrentMap();
  *isFirstVisit = StoreProgressManager::Instance().GetStoreUnlockNum(map) == 0;
}
const framework::Hears<OnMapInitializedEvent, &LookAround> looksAround;

}  // namespace

engine::FieldList<IdleIncomePanel> IdleIncomePanel::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&IdleIncomePanel::idleIncomeElement, &IdleIncomePanel::scrollContent>();
}

void IdleIncomePanel::OnStart() {
  const LiveEventManager& event = LiveEventManager::Instance();
  if (auto* bars = CurrencyUIController::Instance()) {
    bars->ShowUI(event.IsEventStarted() ? CurrencyUIController::moneyUIs : CurrencyType::Money, false);
  }
  if (event.IsEventStarted()) {
    engine::Blueprint::GetTemplate(event.Assets()->idleIncomeElementRef.Key)->Copy(scrollContent.Get());
  }
  const auto row = engine::Blueprint::GetTemplate(idleIncomeElement.Key);
  for (const MapName map : StoreConfigTable::Instance().AvailableStores()) {
    if (map == MapName::Map6_FastFoodRestaurant) continue;  // it isn't in the town
    row->Copy(scrollContent.Get()).Find<IdleIncomePanelElement>()->Init(map);
  }
}

void IdleIncomePanel::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
}

// ---- when the game offers it by itself

namespace {

engine::FrameTask ShowIncome() {
  *wasShown = true;
  UIManager::Instance()->OpenPopUp(PopUpType::IdleIncome);
  co_await BasePopup::UntilClosed(PopUpType::IdleIncome);
}

bool IsDueAtArrival() {
  return IncomeUtility::HaveIncomeToClaim() && !*wasShown && !*isFirstVisit && BasePopup::PopupNum() == 0;
}
const Offer incomeAtArrival{OfferMoment::Arrival, 100, &IsDueAtArrival, &ShowIncome};

bool IsDueAtReturn() {
  const IAPManager* purchases = IAPManager::Instance();
  return !(purchases && purchases->IsIapProcessing()) && BasePopup::PopupNum() == 0 &&
         IncomeUtility::WasAwayLongEnough() && IncomeUtility::HaveIncomeToClaim();
}
const Offer incomeAtReturn{OfferMoment::Return, 20, &IsDueAtReturn, &ShowIncome};

bool IsIncomeWaiting() {
  return EnableFeatureTable::EnableRedDotNotificationSystem() && IncomeUtility::IsAnyStoreFull();
}
const MenuEntry incomeEntry{{.name = "IdleIncome",
                             .opens = PopUpType::IdleIncome,
                             .side = MenuButton::Side::Left,
                             .order = 20,
                             .hasGift = &IsIncomeWaiting,
                             .logName = "open_idle_income"}};

}  // namespace

}  // namespace game
