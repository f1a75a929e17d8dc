#include "game/town/IdleIncomePanel.h"

#include "engine/base/PerRun.h"
#include "game/popups/UIManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/shop/IAPManager.h"
#include "game/stage/Offers.h"

namespace game {
namespace {

const engine::Registered<IdleIncomePanel> registeredIdleIncomePanel;
engine::PerRun<bool> wasShown;

}  // namespace

// ---- when the game offers it by itself

namespace {

engine::FrameTask ShowIncome() {
  *wasShown = true;
  UIManager::Instance()->OpenPopUp(PopUpType::IdleIncome);
  co_await BasePopup::UntilClosed(PopUpType::IdleIncome);
}

bool IsDueAtArrival() {
  return IncomeUtility::HaveIncomeToClaim() && !*wasShown && BasePopup::PopupNum() == 0;
}
const Offer incomeAtArrival{OfferMoment::Arrival, 100, &IsDueAtArrival, &ShowIncome};

bool IsDueAtReturn() {
  const IAPManager* purchases = IAPManager::Instance();
  return !(purchases && purchases->IsIapProcessing()) && BasePopup::PopupNum() == 0 &&
         IncomeUtility::HaveIncomeToClaim();
}
const Offer incomeAtReturn{OfferMoment::Return, 20, &IsDueAtReturn, &ShowIncome};

}  // namespace

}  // namespace game
