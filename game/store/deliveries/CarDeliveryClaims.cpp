#include "game/store/deliveries/CarDeliveryClaims.h"

#include "game/ads/AdsManager.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/popups/UIManager.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

constexpr int kBonus = 3;

void LogExpense(IAPLoggingState state, CurrencyType currency, int cost, const std::string& error = {}) {
  Localytics::Log_LTVExpense(state, "coin", "car_delivery_reward", currency, cost, "car_delivery", error);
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
  const UIManager* interface = UIManager::Instance();
  CarDeliveryUIView* popup = interface ? interface->GetCarDeliveryUIView() : nullptr;
  if (popup) popup->UpdateButtonsInteracterble(true);
  return false;
}

bool CarDeliveryClaims::Collect(int payment) {
  if (!CheckIfCompleted(-1)) return false;
  cars_.DoDeliveryOrderComplete(payment, cars_.currentCarDelivery());
  return true;
}

void CarDeliveryClaims::CollectForTicket(int payment, int place) {
  if (!CanSpend(CurrencyType::RvTicket, 1, SaveDataManager::Instance().CurrentRvTicket(), payment, place))
    return;
  ValueManager::Instance()->ChangeRvTicketAmount(-1);
  cars_.DoDeliveryOrderComplete(kBonus * payment, cars_.GetCarDelivery(place));
}

void CarDeliveryClaims::CollectForGems(int payment, int place) {
  const int cost = RvBoosterConfigTable::BoostCost();
  if (!CanSpend(CurrencyType::Gem, cost, SaveDataManager::Instance().CurrentGem(), payment, place)) return;
  ValueManager::Instance()->ChangeGemAmount(-cost);
  cars_.DoDeliveryOrderComplete(kBonus * payment, cars_.GetCarDelivery(place));
}

bool CarDeliveryClaims::CanSpend(CurrencyType currency, int cost, int owned, int payment, int place) {
  const int bonus = kBonus * payment;
  LogExpense(IAPLoggingState::Attempt, currency, cost);
  LogBonus(IAPLoggingState::Attempt, bonus);
  if (!CheckIfCompleted(place)) {
    LogBonus(IAPLoggingState::Fail, bonus, "tasks_not_completed");
    return false;
  }
  if (owned >= cost) {
    LogExpense(IAPLoggingState::Success, currency, cost);
    return true;
  }
  LogExpense(IAPLoggingState::Fail, currency, cost, "insufficient_balance");
  LogBonus(IAPLoggingState::Fail, bonus, "insufficient_balance");
  return false;
}

void CarDeliveryClaims::CollectForVideo(int payment, int place) {
  const int bonus = kBonus * payment;
  if (SaveDataManager::Instance().CurrentRvTicket() > 0 &&
      !EnableFeatureTable::EnableRvOrSkipitOpportunities()) {
    LogExpense(IAPLoggingState::Attempt, CurrencyType::RvTicket, 1);
  }
  LogBonus(IAPLoggingState::Attempt, bonus);
  if (!CheckIfCompleted(place)) return LogBonus(IAPLoggingState::Fail, bonus, "tasks_not_completed");
  const auto finish = [this, bonus, car = cars_.GetCarDelivery(place)](bool isEarned) {
    if (isEarned) return cars_.DoDeliveryOrderComplete(bonus, car);
    LogBonus(IAPLoggingState::Fail, bonus, AdsManager::Instance().ErrorLogString());
  };
  AdsManager::Instance().ShowRewardedVideoAd("car_delivery", "coin", "car_delivery_reward", {&cars_, finish});
}

}  // namespace game
