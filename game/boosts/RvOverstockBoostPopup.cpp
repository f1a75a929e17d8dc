/*
 * Offers a filled shelf and says how long the offer still stands. An OnOverstockWantedEvent opens
 * it through UIManager, ShowPopup fills in picture, name and times before the base class shows it,
 * and timer events for the same item then move the clock and close it at the end. Paying only
 * makes a promise and posts an event; filling the shelf is left to those who listen.
 */
#include "game/boosts/RvOverstockBoostPopup.h"

#include "framework/EventCenter.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/RvOverstockBoostRemainTimeManager.h"
#include "game/popups/UIManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/RvOverstockboostUIController.h"
#include "game/store/stations/Shelf.h"
#include "game/terms/PopUpType.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvOverstockBoostPopup> registeredRvOverstockBoostPopup;

constexpr int kSecondsPerMinute = 60;

}  // namespace

engine::FieldList<RvOverstockBoostPopup> RvOverstockBoostPopup::Fields() {
  using P = RvOverstockBoostPopup;
  // The base's fields come along, or they would be missing from the list.
  return BoostOfferPopup::Fields() +
         engine::Fields<&P::itemIcon, &P::timerText, &P::itemNameText, &P::durationText>();
}

void UIManager::OpenROverstockBoostPopup(int itemTypeId, Callback onShow, Callback onClose) {
  // Stamped before the fetch, so the time doesn't depend on when the popup arrives.
  BasePopup::StampClickOpenTime();
  // Everything is captured by value, as the popup may be handed over after this call has returned.
  Fetch<RvOverstockBoostPopup>(PopUpType::OverstockBoost, onClose, [=](RvOverstockBoostPopup& popup) {
    popup.ShowPopup(itemTypeId, onShow, onClose);
  });
}

namespace {

void OpenFor(OnOverstockWantedEvent& event) {
  if (auto* interface = UIManager::Instance()) interface->OpenROverstockBoostPopup(event.ItemTypeId);
}
const framework::Hears<OnOverstockWantedEvent, &OpenFor> hearsOfShelf;

// The offer above the shelf has been running for a while when it is taken up.
int SecondsLeft(const Shelf* shelf) {
  const auto* offer = shelf ? shelf->rvOverstockboostUIController.Get() : nullptr;
  // The full show time stands in when there is no shelf, no offer above it, or one that isn't
  // showing.
  return offer && offer->IsShowingUI() ? offer->SecondsLeft()
                                       : RvBoosterConfigTable::OverstockBoostShowTime();
}

}  // namespace

void RvOverstockBoostPopup::ShowPopup(int id, engine::Callback<> onShow, engine::Callback<> onClose) {
  // OnTimerUpdated compares against this id, so it has to be that of the current offer.
  itemId = id;
  itemIcon->Show(InGameDataManager::GetResourceImage(id));
  const auto* stations = ProcessorsManager::Instance();
  const Shelf* shelf = stations ? stations->GetActiveShelf(id) : nullptr;
  Wording::Put(*itemNameText, shelf ? shelf->ItemName : "");
  timerText->Text = TimeLeft::Clock(SecondsLeft(shelf));
  // Whole minutes, rounded down: 180 seconds read as 3, and 200 would too.
  Wording::Put(*durationText, "XMinute", RvBoosterConfigTable::OverstockBoostTime() / kSecondsPerMinute);
  ShowPopUp(std::move(onShow), std::move(onClose));
}

void RvOverstockBoostPopup::OnStart() {
  EventCenter::RegisterEvent<OnRvOverstockTimerUpdated, &RvOverstockBoostPopup::OnTimerUpdated>(this);
}

void RvOverstockBoostPopup::OnTimerUpdated(OnRvOverstockTimerUpdated& event) {
  // Timers of other shelves post the same event.
  if (event.ItemTypeId != itemId) return;
  const int left = static_cast<int>(event.RemainTimeSpan.TotalSeconds());
  timerText->Text = TimeLeft::Clock(left);
  // The cast drops fractions, so 0.9 seconds left are shown as 0 and close the popup, just like a
  // click on its close button.
  if (left < 1) OnClickCloseButton();
}

RvPurchase RvOverstockBoostPopup::Offer() const {
  constexpr const char* kSource = "rv_overstock_boost_pop_up";
  constexpr const char* kItemId = "rv_overstock_boost";
  return {.Source = kSource,
          .ItemType = "rv_boost",
          .ItemId = kItemId,
          .Ticket = {{kSource, "rv_booster", kItemId}},
          .Grant = [id = itemId] {
            // Works on a copy of the id and not on the popup, which may be closed or showing
            // another item by then. The promise comes first, so whoever hears the event finds it
            // already made.
            RvOverstockBoostRemainTimeManager::Instance().Promise(id);
            EventCenter::PostEvent(OnRvOverstockActivated{.ItemTypeId = id});
          }};
}

}  // namespace game
