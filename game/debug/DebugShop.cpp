// Purchases for money of this world, without the money.

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/IAPType.h"
#include "game/services/IapEvents.h"
#include "game/services/IapHelper.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopProducts.h"

namespace game {
namespace {

constexpr const char* kSource = "debug_menu";

// An unknown kind counts as an empty list, so it ends like a place beyond the last product: with
// no value.
std::optional<Product> FindProduct(std::string_view kind, size_t place) {
  const ProductRules* rules = ProductKind::Find(kind);
  const std::vector<Product> products = rules ? rules->all() : std::vector<Product>();
  return place < products.size() ? std::optional(products[place]) : std::nullopt;
}

std::optional<Product> FindProduct(IAPType type) {
  const auto place = static_cast<size_t>(type);
  switch (type) {
    case IAPType::StarterPack: return ShopProducts::StarterPack();
    case IAPType::ResourcePack: return ShopProducts::ResourcePack();
    case IAPType::EmployeeOfMonthReward: return FindProduct(ShopProducts::kEmployeeHat, 0);
    case IAPType::RvTicket1:
    case IAPType::RvTicket2:
    case IAPType::Rvticket3:
      // The distance from the first ticket is the place in the list, so the enumerators have to
      // follow each other in the order of the products. If RvTicket2 comes right after RvTicket1,
      // it means place 1.
      return FindProduct(ShopProducts::kTickets, place - static_cast<size_t>(IAPType::RvTicket1));
    case IAPType::NoAds: return {};  // who plays without them never gets them back
    // All remaining types are taken for gems. One that stood before Gem1 would wrap around to a
    // huge unsigned number, and FindProduct would find nothing there.
    default: return FindProduct(ShopProducts::kGems, place - static_cast<size_t>(IAPType::Gem1));
  }
}

// Part of each token, so that two grants get different ones even within the same tick of the
// clock.
engine::PerRun<int> paymentNum;

// The store of the device says so at other times; all that follows is the same.
void Grant(IAPType type) {
  // The result isn't used. The line demands that there is an IAPManager before a purchase is
  // announced.
  Needed(IAPManager::Instance());
  const auto product = FindProduct(type);
  // NoAds ends here, and so does a type without a product in its list. Nothing is posted for them.
  if (!product) return;
  framework::EventCenter::PostEvent(OnIapEvent{
      .productId = product->id,
      .token = engine::Format("debug-{0}-{1}", engine::Clock::UtcNow().Ticks(), ++*paymentNum),
      .state = IapState::Completed,
      .source = kSource,
  });
}

void ConsumeAll() {
  IapHelper::Instance().DebugForceConsumeAllProducts();
}

void BuyPreReg() {
  const auto gift = FindProduct("pre_registration", 0);
  // Unlike Grant this goes through Buy, and so takes the way of a purchase from its beginning and
  // not from its completion.
  if (gift) Needed(IAPManager::Instance()).Buy(*gift, kSource);
}

const DebugSection shop{20,
                        "Purchases",
                        {{"grant", "Grant a product as if it were paid", &Grant},
                         {"consume", "Use up what was bought, to buy it again", &ConsumeAll},
                         {"gift", "Buy the gift of those who have waited", &BuyPreReg}}};

}  // namespace
}  // namespace game
