/*
 * Offers figures about a store to scripts, each as text under a name. What is handed over are
 * functions, not values, and two of them go through the customers of the world whenever they are
 * called.
 */
#include "game/store/building/StoreFacts.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "game/store/people/CustomerController.h"
#include "game/store/player/StoreNeeds.h"

namespace game {
namespace {

std::string CountCustomers() {
  int count = 0;
  engine::World::Visit<CustomerController>([&](const CustomerController&) { ++count; });
  return std::to_string(count);
}

// Starts from 0, so a store without customers tells 0.0; a longest wait of 12.34 seconds is told
// as 12.3.
std::string TellLongestWait() {
  double longest = 0;
  engine::World::Visit<CustomerController>(
      [&](const CustomerController& customer) { longest = std::max(longest, customer.SecondsWaited()); });
  return engine::Format("{0:F1}", longest);
}

}  // namespace

void AddStoreFacts(const engine::Object& store) {
  engine::Facts::Add("customers", store, CountCustomers);
  engine::Facts::Add("longest_wait", store, TellLongestWait);
  engine::Facts::Add("table_money", store, [] { return std::to_string(CountTableMoney()); });
}

}  // namespace game
