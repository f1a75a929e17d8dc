#include "game/store/player/CustomersFirst.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/people/CustomerController.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StoreNeeds.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/TradingPlace.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

constexpr double kLongWait = 30;

bool IsRecent(const std::optional<double>& time) {
  return time && engine::Time::Now() < *time + kLongWait;
}

template <class IsFor>
bool HasAnybodyWaitedLong(const IsFor& isFor) {
  bool isFound = false;
  engine::World::Visit<CustomerController>([&](const CustomerController& customer) {
    isFound = isFound || (customer.SecondsWaited() > kLongWait && isFor(customer));
  });
  return isFound;
}

engine::SceneObject* FindWhatLiesReady(const ProcessorsManager& stations, const glm::vec3& from) {
  std::vector<Need> needs = ListWhatSells(stations);
  std::erase_if(needs, [](const Need& need) {
    return !HasAnybodyWaitedLong(
        [&](const CustomerController& customer) { return customer.GetMissingNum(need.itemId) > 0; });
  });
  const ResourceProcessor* source = FindForMostUrgent(needs, true, &FindGoodsSource, from);
  return source ? &source->PlaceFor(source->ProduceItemId) : nullptr;
}

}  // namespace

bool CustomersFirst::Look() {
  const int before = std::exchange(carriedNum_, player_.GetInHandItemNum());
  if (PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished) return false;
  if (carriedNum_ != before) lastLead_.reset();
  KeepFromBin();
  const bool isLoading = carriedNum_ > before && !goods_.HasFullHands();
  if (player_.PlaceForGoods() || isLoading) return false;
  return LeadWithGoods() || LeadToLongWait();
}

// Whoever has gone elsewhere with them all the same is left in peace for a while.
bool CustomersFirst::LeadWithGoods() {
  engine::SceneObject* taker = IsRecent(lastLead_) ? nullptr : goods_.FindAwaitingTaker();
  if (!taker) return false;
  lastLead_ = engine::Time::Now();
  player_.ShowWhereGoodsBelong(*taker);
  return true;
}

// Then it is the pad's turn: in a full store somebody always waits, and it would never grow. When no pad
// draws him away, he is shown the same as soon as he is at a loss.
bool CustomersFirst::LeadToLongWait() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const engine::SceneObject* shown = player_.PlaceShownByArrow();
  const bool hasTask = shown && IsTradingPlace(*shown);
  if (!stations || hasTask || !player_.TargetGuideArrowRenderer() || IsRecent(lastLongWait_)) return false;
  if (!HasAnybodyWaitedLong([](const CustomerController&) { return true; })) return false;
  engine::SceneObject* till = FindUnattended(*stations);
  engine::SceneObject* place = till ? till : FindWhatLiesReady(*stations, player_.Owner().Position());
  if (!place) return false;
  lastLongWait_ = engine::Time::Now();
  if (till || !goods_.HasFullHands()) {
    player_.HintAt(*place);
    return true;
  }
  engine::SceneObject* taker = goods_.FindTaker();  // the pad may be of one
  if (taker) player_.ShowWhereGoodsBelong(*taker);
  return taker;
}

// Somebody may have room again for what was to go there.
void CustomersFirst::KeepFromBin() const {
  const engine::SceneObject* place = player_.PlaceForGoods();
  engine::SceneObject* taker = place && place->Find<TrashBin>() ? goods_.FindTaker() : nullptr;
  if (taker) player_.ShowWhereGoodsBelong(*taker);
}

}  // namespace game
