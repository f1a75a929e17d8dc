/*
 * Draws random orders and tells what they still lack, how much has come and what they pay. Both
 * generators take different goods from the same draw, but the first splits one total among them,
 * while the second rolls each amount by itself. The queries read NeedResourcesAmount as what is
 * still missing and TotalNeedResourcesAmount() as the whole.
 */
#include "game/store/deliveries/CarDeliveryNeeds.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ProducerManager.h"
#include "game/tables/ItemDataTable.h"
#include "game/terms/Amount.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

using Config = CarDeliveryConfigTable;

struct Range {
  int least;
  int most;

  // The added 1 lets `most` itself be drawn.
  int Draw() const { return engine::Random::Shared().Range(least, most + 1); }
};

// How large an order is: how many kinds of goods, and how many things of them.
struct Size {
  Range kinds{Config::MinItemTypes(), Config::MaxItemTypes()};
  int leastOfAKind = Config::MinItemsForOneNeed();
  Range total{Config::MinNumTotalItems(), Config::MaxNumTotalItems()};

  bool IsPossible() const {
    // The largest number of kinds must fit into the largest total: 3 kinds of at least 4 need 12,
    // so a most of 10 fails.
    return kinds.least <= kinds.most && total.least <= total.most && kinds.most * leastOfAKind <= total.most;
  }
  static Size Usual() {
    return {{Config::MinItemTypes.Default(), Config::MaxItemTypes.Default()},
            Config::MinItemsForOneNeed.Default(),
            {Config::MinNumTotalItems.Default(), Config::MaxNumTotalItems.Default()}};
  }
};

// Up to `num` different goods.
std::vector<int> DrawItems(int num) {
  std::vector<int> candidates = ProducerManager::Instance().AvailableResourceTypes();
  for (const int worthless : ItemDataTable::Instance().CarDeliveryZeroPriceType()) {
    std::erase(candidates, worthless);
  }
  std::vector<int> drawn;
  // A drawn good leaves the candidates, so none comes twice. When they run out the list is shorter
  // than asked for, or empty.
  while (static_cast<int>(drawn.size()) < num && !candidates.empty()) {
    drawn.push_back(CustomerNeed::GetRandomResourceId(candidates));
    std::erase(candidates, drawn.back());
  }
  return drawn;
}

// By the player.
int CountCarried(int itemId) {
  const auto* player = MainPlayerController::Instance();
  return player ? player->GetInHandItemNumByType(itemId) : 0;
}

}  // namespace

CarDeliveryNeeds CarDeliveryNeeds::GenerateRandomCarDeliveryNeeds() {
  Size size;
  // All values are replaced together, since one default beside the other settings could clash
  // again.
  if (!size.IsPossible()) size = Size::Usual();
  const int kinds = size.kinds.Draw();
  // What is left once each kind has its least. A total of 10 with 3 kinds of at least 2 leaves 4:
  // if the first draws 3 it gets 5, the second can then draw just 1 and gets 3, and the last gets
  // 2.
  int spare = size.total.Draw() - size.leastOfAKind * kinds;
  const std::vector<int> items = DrawItems(kinds);
  CarDeliveryNeeds order;
  for (const int itemId : items) {
    // Comparing ids is enough, because the drawn goods all differ.
    const bool isLast = itemId == items.back();
    const int more = isLast ? spare : spare > 0 ? Range{1, spare}.Draw() : 0;
    spare -= more;
    // The spare is negative when the total is below the sum of the leasts. The last good bears
    // that, and the max keeps it at 1 or more: with 3 kinds of at least 3 and a total of 5, it is
    // 3 - 4, raised to 1.
    order.deliveryNeeds.push_back(
        {.ResourceId = itemId, .NeedResourcesAmount = std::max(1, size.leastOfAKind + more)});
  }
  return order;
}

CarDeliveryNeeds CarDeliveryNeeds::GenerateRandomCarDeliveryNeedsV2() {
  const Range amount{Config::MinSingleItemNum(), Config::MaxSingleItemNum()};
  CarDeliveryNeeds order;
  for (const int itemId : DrawItems(Config::ItemTypeNum())) {
    order.deliveryNeeds.push_back({.ResourceId = itemId, .NeedResourcesAmount = amount.Draw()});
  }
  return order;
}

bool CarDeliveryNeeds::IsCompleted() const {
  // An order without needs counts as complete, which agrees with the 1 that CollectedPart gives
  // for it.
  return std::ranges::all_of(deliveryNeeds, &CustomerNeed::IsFulfilled);
}

float CarDeliveryNeeds::CollectedPart() const {
  int collected = 0;
  int total = 0;
  for (const CustomerNeed& need : deliveryNeeds) {
    collected += need.CollectedResourcesAmount;
    total += need.TotalNeedResourcesAmount();
  }
  return total > 0 ? static_cast<float>(collected) / static_cast<float>(total) : 1;
}

bool CarDeliveryNeeds::IsAnyCarried() const {
  return std::ranges::any_of(deliveryNeeds, [](const CustomerNeed& need) {
    return !need.IsFulfilled() && CountCarried(need.ResourceId) > 0;
  });
}

bool CarDeliveryNeeds::IsRestCarried() const {
  // One good is enough: if 3 of one and 5 of another are missing, carrying 3 of the first gives
  // true.
  return std::ranges::any_of(deliveryNeeds, [](const CustomerNeed& need) {
    return !need.IsFulfilled() && CountCarried(need.ResourceId) >= need.NeedResourcesAmount;
  });
}

int CarDeliveryNeeds::CountMissing(int itemId) const {
  int missing = 0;
  for (const CustomerNeed& need : deliveryNeeds) {
    if (need.ResourceId == itemId && !need.IsFulfilled()) missing += need.NeedResourcesAmount;
  }
  return missing;
}

int CarDeliveryNeeds::GetValue() const {
  const ValueManager* prices = ValueManager::Instance();
  float value = 0;
  for (const CustomerNeed& need : deliveryNeeds) {
    const double price = prices ? prices->GetCarDeliveryItemPrice(need.ResourceId) : 0;
    // Counts the whole need, so the value does not fall as goods arrive. The sum is turned into an
    // amount once, at the end.
    value += static_cast<float>(price * need.TotalNeedResourcesAmount());
  }
  return ToAmount(value);
}

std::string CarDeliveryNeeds::ToText() const {
  if (IsCompleted()) return "complete";
  std::vector<std::string> lines;
  for (const CustomerNeed& need : deliveryNeeds) lines.push_back(need.ToText());
  return engine::Join(lines, ", ");
}

}  // namespace game
