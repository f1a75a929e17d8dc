#include "game/store/deliveries/CarDeliveryClaims.h"

#include "game/ads/AdsManager.h"
#include "game/popups/UIManager.h"
#include "game/services/Localytics.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Amount.h"

namespace game {
namespace {

constexpr double kBonus = 3;

Purchase BonusFor(CurrencyType currency, int price) {
  return {.Currency = currency,
          .Price = price,
          .Source = "car_delivery",
          .ItemType = "coin",
          .ItemId = "car_delivery_reward"};
}

void LogBonus(IAPLoggingState state, int bonus, const std::string& error = {}) {
  const bool isLogged = error.empty() || EnableFeatureTable::EnableGetDeliverMoneyDirectly();
  if (isLogged) CarDeliveryClaims::LogIncome(state, bonus, error);
}

}  // namespace

void CarDeliveryClaims::LogIncome(IAPLoggingState state, int amount, const std::string& error) {
  Localytics::Log_LTVIncome(state, "coin", "car_delivery_reward", amount, 0, 0, 0, "car_delivery", error);
}

bool CarDeliveryClaims::CheckIfCompleted(int place) {
  if (cars_.IsCompleted(place)) return true;
  OfferAnew();
  return false;
}

// The popup has locked its buttons, and he may want to claim in another way.
void CarDeliveryClaims::OfferAnew() {
  const UIManager* interface = UIManager::Instance();
  CarDeliveryUIView* popup = interface ? interface->GetCarDeliveryUIView() : nullptr;
  if (popup) popup->UpdateButtonsInteracterble(true);
}

bool CarDeliveryClaims::Collect(int payment) {
  if (!CheckIfCompleted(-1)) return false;
  cars_.DoDeliveryOrderComplete(payment, cars_.currentCarDelivery());
  return true;
}

void CarDeliveryClaims::CollectForTicket(int payment, int place) {
  CollectFor(BonusFor(CurrencyType::RvTicket, 1), payment, place);
}

void CarDeliveryClaims::CollectForGems(int payment, int place, int gems) {
  CollectFor(BonusFor(CurrencyType::Gem, gems), payment, place);
}

void CarDeliveryClaims::CollectFor(Purchase purchase, int payment, int place) {
  const int bonus = ToAmount(kBonus * payment);
  // How it was received is told when the order is done.
  purchase.Log = [=](IAPLoggingState state, const std::string& error) {
    if (state != IAPLoggingState::Success) LogBonus(state, bonus, error);
  };
  purchase.Grant = [=, this] { cars_.DoDeliveryOrderComplete(bonus, cars_.GetCarDelivery(place)); };
  purchase.Attempt();
  if (!CheckIfCompleted(place)) return LogBonus(IAPLoggingState::Fail, bonus, "tasks_not_completed");
  if (!purchase.Pay()) OfferAnew();
}

void CarDeliveryClaims::CollectForVideo(int payment, int place) {
  const int bonus = ToAmount(kBonus * payment);
  if (AdsManager::Instance().TakesTicket(VideoButton::AmongOthers)) {
    BonusFor(CurrencyType::RvTicket, 1).Attempt();
  }
  LogBonus(IAPLoggingState::Attempt, bonus);
  if (!CheckIfCompleted(place)) return LogBonus(IAPLoggingState::Fail, bonus, "tasks_not_completed");
  const auto finish = [this, bonus, car = cars_.GetCarDelivery(place)](bool isEarned) {
    if (isEarned) return cars_.DoDeliveryOrderComplete(bonus, car);
    LogBonus(IAPLoggingState::Fail, bonus, AdsManager::Instance().ErrorLogString());
    OfferAnew();
  };
  AdsManager::Instance().ShowRewardedVideoAd("car_delivery", "coin", "car_delivery_reward", {&cars_, finish},
                                             VideoButton::AmongOthers);
}

}  // namespace game
