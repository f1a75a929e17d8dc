/*
 * Builds a customer's shopping list from the goods that the producers offer, that the
 * CustomerManager still allows and that aren't on the list yet. Draw fills the list in one go from
 * a range of counts, while DrawFirst starts it with one good and DrawAnother adds single ones
 * later. Both ways end in Add, which scales the amount and tells the manager about the good. They
 * also share the tutorial flag, so whichever comes first uses it up.
 */
#include "game/store/people/CustomerOrder.h"

#include <algorithm>
#include <cmath>

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "game/growth/UpgradeManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/goods/ItemStock.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

// Set by the first order that takes the tutorial branch, so that no later order of the run takes
// it.
engine::PerRun<bool> hasFirstCustomerCome;

// Whoever plays for the first time is to learn with a customer who wants what the store has.
bool IsTutorialCustomer() {
  // Steps are compared by their order: those up to serving at the register still count as
  // tutorial, later ones don't.
  return !*hasFirstCustomerCome && EnableFeatureTable::EnableNewOnboardingToggle() &&
         PlayerPrefsProperties::CurrentTutorialGuide() <= TutorialGuideStep::ServeCustomerInCashregister &&
         PlayerPrefsProperties::CurrentMap() == MapName::Map1_FarmersMarket;
}

int AnyCount() {
  return engine::Random::Shared().Range(1, GameConfigTable::CustomerItemCountLimit());
}

constexpr int kTutorialCount = 3;

}  // namespace

bool CustomerOrder::Draw(const glm::vec2& countRange) {
  engine::Random& random = engine::Random::Shared();
  std::vector<int> types = GetAvailableResourceTypes();
  while (!types.empty()) {
    const int itemId = CustomerNeed::GetRandomResourceId(types);
    // The fraction is cut off, so a drawn 2.7 becomes 2.
    const int amount = static_cast<int>(random.Range(countRange.x, countRange.y));
    if (IsTutorialCustomer()) {
      *hasFirstCustomerCome = true;
      // Replaces the good drawn above and ends the list, without asking whether corn is among the
      // available types.
      Add(Constant::CORN_ITEM_ID, kTutorialCount);
      break;
    }
    Add(itemId, amount);
    // Keeps a good from being drawn twice, and ends the loop at the latest when each has been
    // taken.
    std::erase(types, itemId);
    if (random.Value() <= CustomerManager::StopPickNextItemChance) break;
  }
  return !needs.empty();
}

bool CustomerOrder::DrawFirst() {
  // The end of a whole-number range is excluded, hence the + 1: a limit of 3 gives 1, 2 or 3.
  randItemTypeNum = engine::Random::Shared().Range(1, GameConfigTable::CustomerItemTypeLimit() + 1);
  const std::vector<int> types = GetAvailableResourceTypes();
  // Leaves before the tutorial flag is touched, so a later customer can still have that order.
  if (types.empty()) return false;
  if (IsTutorialCustomer()) {
    *hasFirstCustomerCome = true;
    Add(Constant::CORN_ITEM_ID, kTutorialCount);
  } else {
    const int itemId = CustomerNeed::GetRandomResourceId(types);
    Add(itemId, AnyCount());
  }
  const CustomerManager* manager = CustomerManager::Instance();
  const size_t atOnce = manager ? manager->kindsAtOnce : 1;
  if (atOnce > 1) {
    // Stops early when the goods run out: with three at once but two available, the list ends with
    // two and randItemTypeNum becomes 2.
    while (needs.size() < atOnce && DrawAnother()) {
    }
    randItemTypeNum = static_cast<int>(needs.size());
  }
  return true;
}

bool CustomerOrder::DrawAnother() {
  const int itemId = CustomerNeed::GetRandomResourceId(GetAvailableResourceTypes());
  // A negative id means that there was nothing to choose from.
  if (itemId < 0) return false;
  Add(itemId, AnyCount());
  return true;
}

void CustomerOrder::Add(int itemId, int amount) {
  needs.push_back({.ResourceId = itemId, .NeedResourcesAmount = ScaleAmount(amount)});
  if (CustomerManager* manager = CustomerManager::Instance()) manager->AddCustomerNumOfType(itemId);
}

int CustomerOrder::ScaleAmount(int amount) {
  const float scale =
      UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::CUSTOMERS_LOOK_LARGE_AMOUNT);
  // Rounded up, so a small amount grows too: 3 at a scale of 1.5 is 4.5 and becomes 5.
  return static_cast<int>(std::ceil(static_cast<float>(amount) * scale));
}

std::vector<int> CustomerOrder::GetAvailableResourceTypes() const {
  const CustomerManager* manager = CustomerManager::Instance();
  std::vector<int> types;
  // Without a manager nothing passes the filter, and the order stays empty.
  std::ranges::copy_if(
      ProducerManager::Instance().AvailableResourceTypes(), std::back_inserter(types),
      [&](int itemId) { return manager && manager->IsTypeAvailable(itemId) && !IsItemCollected(itemId); });
  return types;
}

bool CustomerOrder::IsItemCollected(int itemId) const {
  return std::ranges::find(needs, itemId, &CustomerNeed::ResourceId) != needs.end();
}

std::vector<int> CustomerOrder::ItemIds() const {
  std::vector<int> ids;
  std::ranges::transform(needs, std::back_inserter(ids), &CustomerNeed::ResourceId);
  return ids;
}

void CustomerOrder::Clear() {
  // The items must go back before the list is cleared, as the needs hold the references to them.
  // Empty places are skipped.
  for (const CustomerNeed& need : needs) {
    for (const auto& item : need.filledResourceItems) {
      if (item) ItemStock::ReturnToPool(need.ResourceId, *item);
    }
  }
  needs.clear();
}

}  // namespace game
