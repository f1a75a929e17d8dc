#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/progression/ProgressionEvents.h"
#include "game/services/VibrationHelper.h"
#include "game/store/StoreEvents.h"

namespace game {
namespace {

using framework::Hears;

void Vibrate() {
  VibrationHelper::Instance().Medium();
}
void VibrateForMoney(OnTableMoneySet& event) {
  if (event.withVibration) Vibrate();
}

const Hears<OnInGameSpendCashEvent, &Vibrate> whenSpending;
const Hears<OnCollectCashEvent, &Vibrate> whenCollecting;
const Hears<OnCollectObjectEvent, &Vibrate> whenTaking;
const Hears<OnPlaceObjectEvent, &Vibrate> whenPlacing;
const Hears<OnBuyNodeEvent, &Vibrate> whenBuying;
const Hears<OnTableMoneySet, &VibrateForMoney> whenPaid;

}  // namespace
}  // namespace game
