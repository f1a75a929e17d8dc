#include "game/store/player/ErrandList.h"

#include <algorithm>
#include <set>

#include "engine/picture/Visual.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Nearest.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StoreNeeds.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/TrashBin.h"

namespace game {

// The first that is due is what the arrow shows. Each says where it leads, or nothing when it isn't due.
const ErrandList::Line ErrandList::kLines[] = {
    {When::Always, &ErrandList::DoWhatHeAskedFor},  // an order, a quest, the way out
    {When::Always, &ErrandList::DoWhatIsNewToHim},  // the first order or machine, where his goods belong
    {When::AfterTutorial, &ErrandList::BringWhatIsSoldOut},  // customers stand there
    {When::AfterTutorial, &ErrandList::BringWhatIsAwaited},  // they would, or a machine lacks it for them
    {When::AfterTutorial, &ErrandList::DoWhatIsRightHere},   // in a few steps
    {When::AfterTutorial, &ErrandList::LetStoreGrow},        // after each errand, or it never would
    {When::AfterTutorial, &ErrandList::ServeWhoHasWaited},   // for long, or in a crowd
    {When::AfterTutorial, &ErrandList::GoToPad},             // which calls him as soon as he can pay it
    {When::AtLoss, &ErrandList::ServeAnybody},
    {When::AtLoss, &ErrandList::LetCarPay},  // which has all that it wanted, and waits for his word
    {When::AtLoss, &ErrandList::CollectCash},
    {When::AtLoss, &ErrandList::BringTheRest},
    {When::AtLoss, &ErrandList::FetchWhatSells},
    {When::AtLoss, &ErrandList::CollectSmallChange},
    {When::AtLoss, &ErrandList::ThrowAway},
    {When::Idle, &ErrandList::WaitWhereItSells},  // in vain, perhaps, but nobody likes to be idle
    {When::Idle, &ErrandList::HelpHelpers},
};

// For somebody who is at a loss one is as good as another.
ErrandList::Entry ErrandList::FindFirst(const engine::SceneObject* avoided) const {
  constexpr double kSecondsToSeeForHimself = 1.5;
  constexpr double kSecondsWithFullHands = 0.8;
  constexpr double kLong = 4;
  const bool isTaught = ProcessorsManager::Instance() &&
                        PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::Finished;
  const double seconds = HasFullHands() ? kSecondsWithFullHands : kSecondsToSeeForHimself;
  const bool isAtLoss = isTaught && engine::Time::Now() > lastNews + seconds;
  const bool isIdle = isAtLoss && engine::Time::Now() > lastErrand + kLong;
  const auto isTime = [=](When when) {
    return when == When::Always || (when == When::AfterTutorial && isTaught) ||
           (when == When::AtLoss && isAtLoss) || (when == When::Idle && isIdle);
  };
  Entry inVain{std::size(kLines), {}};  // still better than nothing
  for (size_t i = 0; i < std::size(kLines); ++i) {
    const auto [when, find] = kLines[i];
    if (!isTime(when)) continue;
    const Due errand = (this->*find)();
    if (!errand) continue;
    const Entry entry{when < When::AtLoss ? i : std::size(kLines), errand};
    const bool isInVain = errand->place && errand->place == avoided;
    if (!isInVain) return entry;
    if (!inVain.errand && when != When::Idle) inVain = entry;
  }
  return inVain;
}

namespace {

std::optional<Errand> GoTo(engine::SceneObject* place) {
  return place ? std::optional<Errand>({place, false}) : std::nullopt;
}
engine::SceneObject& PlaceOf(const ResourceProcessor& source) {
  return source.PlaceFor(source.ProduceItemId);
}
std::optional<Errand> BringTo(engine::SceneObject* place) {
  return place ? std::optional<Errand>({place, true}) : std::nullopt;
}

}  // namespace

// ---- what he asked for, or is shown for the first time

// Whoever has asked for goods gets rid of others first if these leave no room in his own arms. Who hasn't
// brings them where they belong in his time.
ErrandList::Due ErrandList::Follow(bool isAsked) const {
  if (!wish.place || engine::Time::Now() > wish.end || wish.isAsked != isAsked) return {};
  const engine::Visual* pad = player_.TargetGuideArrowRenderer();
  if (pad && pad->Owner().IsBelow(*wish.place)) return GoToPad();
  if (wish.goods.empty()) return Errand{wish.place.Get(), wish.isBringing};
  const auto has = [this](int itemId) { return player_.GetInHandItemNumByType(itemId) > 0; };
  const ResourceProcessor* source = FindForWish();
  if (std::ranges::any_of(wish.goods, has)) {
    const auto* maker = dynamic_cast<const FoodProcessor*>(source);
    const bool isMore = source && (source->HasGoods() || (maker && maker->IsAtWork()));
    const bool isWorthIt = isMore && !HasFullHands() && IsNearer(PlaceOf(*source), *wish.place);
    // He has enough of it for the car: more would be for a machine, which may have his.
    const bool hasEnough = source && has(source->ProduceItemId) && HasEnoughOf(source->ProduceItemId);
    const bool mayFeed = hasEnough && (isWorthIt || !IsMostForCar());
    engine::SceneObject* machine = mayFeed ? FindMachineForWish() : nullptr;
    if (machine && IsNearer(*machine, *wish.place)) return BringTo(machine);
    return isWorthIt ? GoTo(&PlaceOf(*source)) : BringTo(wish.place.Get());
  }
  if (engine::SceneObject* machine = FindMachineForWish()) return BringTo(machine);
  const bool hasRoom = player_.InHandItems()->GetFreeSlotNum() >= static_cast<int>(wish.goods.size());
  if (!HasLeftoversOnly() && !(isAsked && hasRoom)) {
    engine::SceneObject* taker = FindTaker();
    if (isAsked) return BringTo(taker ? taker : FindBin());
    if (taker || HasFullHands()) return {};
  }
  return FetchFrom(source);
}

bool ErrandList::HasEnoughOf(int itemId) const {
  return CountCarried(itemId) >= std::ranges::count(wish.goods, itemId);
}

// Of what he carries: for a piece or two beside it nobody puts off his way out.
bool ErrandList::IsMostForCar() const {
  int num = 0;
  for (const int itemId : Goods()) {
    const auto wished = static_cast<int>(std::ranges::count(wish.goods, itemId));
    num += std::min(wished, player_.GetInHandItemNumByType(itemId));
  }
  return 2 * num > player_.GetInHandItemNum();
}

bool ErrandList::HasWholeOrder() const {
  const auto hasEnough = [this](int itemId) { return HasEnoughOf(itemId); };
  const bool isOrder = !wish.goods.empty() && wish.place && wish.place->Find<CarDeliveryModelController>();
  return isOrder && engine::Time::Now() < wish.end && std::ranges::all_of(wish.goods, hasEnough);
}

// What he doesn't carry yet: first what lies ready nearest, then what has to be made.
const ResourceProcessor* ErrandList::FindForWish() const {
  std::vector<engine::Ref<ResourceProcessor>> sources;
  for (const int itemId : std::set(wish.goods.begin(), wish.goods.end())) {
    if (HasEnoughOf(itemId)) continue;
    if (ResourceProcessor* source = FindWayToGoods(itemId, Here())) sources.emplace_back(source);
  }
  const ResourceProcessor* ready =
      FindNearest(sources, Here(), [](const ResourceProcessor& source) { return source.HasGoods(); });
  return ready || sources.empty() ? ready : sources.front().Get();
}

// What he carries may be just what such goods are made of.
engine::SceneObject* ErrandList::FindMachineForWish() const {
  for (const int wished : wish.goods) {
    if (HasEnoughOf(wished)) continue;
    for (const int itemId : Goods()) {
      if (ResourceProcessor* machine = FindMachineLacking(itemId, wished)) return &machine->PlaceFor(itemId);
    }
  }
  return nullptr;
}

// ---- for customers

ErrandList::Due ErrandList::BringWhatIsSoldOut() const {
  for (const int itemId : Goods()) {
    engine::SceneObject* taker = AreGoodsSoldOut(itemId) ? FindTakerOf(itemId) : nullptr;
    if (taker && (player_.GetInHandItemNum() > 1 || IsRightHere(*taker))) return BringTo(taker);
  }
  return {};
}

// A piece or two can wait.
ErrandList::Due ErrandList::BringWhatIsAwaited() const {
  if (HasLeftoversOnly()) return {};
  for (const int itemId : Goods()) {
    if (AreGoodsAwaited(itemId) || IsShelfEmpty(itemId)) return BringTo(FindTakerOf(itemId));
  }
  return {};
}

ErrandList::Due ErrandList::DoWhatIsRightHere() const {
  const engine::Visual* pad = player_.TargetGuideArrowRenderer();
  if (pad && !isOthersTurn && IsRightHere(pad->Owner())) return GoToPad();
  if (const Due car = LetCarPay(); car && IsRightHere(*car->place)) return car;
  engine::SceneObject* taker = HasLeftoversOnly() ? nullptr : FindTaker();
  return taker && IsRightHere(*taker) ? BringTo(taker) : std::nullopt;
}

// At the till, or with what they want.
ErrandList::Due ErrandList::ServeWhoHasWaited() const {
  if (!HasAnybodyWaitedLong() && !IsAnyTillCrowded(*ProcessorsManager::Instance())) return {};
  if (const Due errand = ServeAnybody()) return errand;
  const ResourceProcessor* source = FindForLongestWait(Here());
  engine::SceneObject* taker = source && !HasLeftoversOnly() ? FindTaker() : nullptr;
  return taker || HasFullHands() ? BringTo(taker) : FetchFrom(source);
}

ErrandList::Due ErrandList::ServeAnybody() const {
  return GoTo(FindUnattended(*ProcessorsManager::Instance()));
}

// ---- for the store

ErrandList::Due ErrandList::LetStoreGrow() const {
  if (engine::Time::Now() > growthEnd) return {};
  if (const Due errand = GoToPad()) return errand;
  const bool isFree = HasLeftoversOnly() || !FindTaker();
  return isFree && CountTableMoney() >= player_.LackingMoney ? GoTo(FindMoney(Here(), player_.LackingMoney))
                                                             : std::nullopt;
}

ErrandList::Due ErrandList::GoToPad() const {
  return player_.TargetGuideArrowRenderer() ? Due(Errand{}) : std::nullopt;
}

ErrandList::Due ErrandList::LetCarPay() const {
  const CarDeliveryManager* cars = CarDeliveryManager::Instance();
  const auto car = cars ? cars->currentCarDelivery() : nullptr;
  const bool isWaiting =
      car && car->ModelController && car->Needs.IsCompleted() && !car->ModelController->IsPlayerThere;
  return isWaiting ? GoTo(&car->ModelController->Owner()) : std::nullopt;
}

// With goods that somebody needs only what lies on his way.
ErrandList::Due ErrandList::CollectCash() const {
  const engine::SceneObject* taker = FindTakerWorthAWay();
  const bool isWorthAWay = !taker && IsMoneyWaiting(player_.LackingMoney);
  return GoTo(isWorthAWay ? FindMoney(Here(), player_.LackingMoney)
                          : FindMoneyBeside(Here(), player_.LackingMoney, taker));
}

ErrandList::Due ErrandList::CollectSmallChange() const {
  return GoTo(FindMoney(Here(), player_.LackingMoney));
}

ErrandList::Due ErrandList::BringTheRest() const {
  return BringTo(FindTakerWorthAWay());
}

// Where there is no room now there may be in a moment.
ErrandList::Due ErrandList::WaitWhereItSells() const {
  engine::SceneObject* taker = FindTaker();
  return BringTo(taker || HasLeftoversOnly() ? taker : FindNextPlace());
}

ErrandList::Due ErrandList::HelpHelpers() const {
  return HasFullHands() ? std::nullopt : FetchFrom(FindWhatSells(Here(), true));
}

// Customers take something from a full shelf every few seconds, and a machine uses up what it has, unless it
// waits itself for somebody with free hands.
bool ErrandList::MaySellSoon() const {
  constexpr double kPatience = 5;
  return engine::Time::Now() < lastTrade + kPatience;
}

bool ErrandList::IsAnyRoomForGoods() const {
  const engine::SceneObject* next = FindNextPlace();
  return next && HasRoomAt(*next, player_.InHandItems()->GetLastItemType());
}

// For what he carries, full or not.
engine::SceneObject* ErrandList::FindNextPlace() const {
  if (player_.GetInHandItemNum() == 0) return nullptr;
  const int itemId = player_.InHandItems()->GetLastItemType();
  const ResourceProcessor* taker = FindNextTaker(itemId, Here());
  return taker ? &taker->PlaceFor(itemId) : nullptr;
}

ErrandList::Due ErrandList::FetchWhatSells() const {
  const ResourceProcessor* source = HasFullHands() ? nullptr : FindWhatSells(Here());
  return GoTo(source ? &PlaceOf(*source) : nullptr);
}

// What only keeps him from what is needed.
ErrandList::Due ErrandList::ThrowAway() const {
  const bool isInHisWay = HasFullHands() && !FindTaker() && !MaySellSoon();
  return isInHisWay && FindWhatSells(Here()) ? BringTo(FindBin()) : std::nullopt;
}

// ---- what he carries, and who needs it

// Whoever has some of it already is awaited with that.
ErrandList::Due ErrandList::FetchFrom(const ResourceProcessor* source) const {
  if (!source) return {};
  const int itemId = source->ProduceItemId;
  engine::SceneObject* taker = player_.GetInHandItemNumByType(itemId) > 0 ? FindTakerOf(itemId) : nullptr;
  return taker ? BringTo(taker) : GoTo(&PlaceOf(*source));
}

glm::vec3 ErrandList::Here() const {
  return player_.Owner().Position();
}

bool ErrandList::IsNearer(const engine::SceneObject& place, const engine::SceneObject& other) const {
  return glm::distance(place.Position(), Here()) < glm::distance(other.Position(), Here());
}

// In a few steps.
bool ErrandList::IsRightHere(const engine::SceneObject& place) const {
  constexpr float kFewSteps = 8;
  return glm::distance(place.Position(), Here()) < kFewSteps;
}

std::vector<int> ErrandList::Goods() const {
  return player_.InHandItems()->ItemTypes();
}

int ErrandList::CountCarried(int itemId) const {
  const ResourceProcesserHandler* hands = player_.resourceProcesserHandler.Get();
  return hands ? hands->GetItemNumById(itemId) : player_.GetInHandItemNumByType(itemId);
}

int ErrandList::CountFreeHands() const {
  const ResourceProcesserHandler* hands = player_.resourceProcesserHandler.Get();
  return hands ? hands->GetFreeSlotNum() : player_.InHandItems()->GetFreeSlotNum();
}

// His own, for which he goes: his pet only takes along one more.
bool ErrandList::HasFullHands() const {
  return player_.InHandItems()->GetFreeSlotNum() == 0;
}

// At most half of what he can carry, for which nobody goes out of his way.
bool ErrandList::HasLeftoversOnly() const {
  return player_.GetInHandItemNum() <= player_.InHandItems()->GetFreeSlotNum();
}

// Whoever waits outside doesn't wait for long, so he comes before the store's own stations, unless customers
// have, and some wait for just that. But nobody goes out with a part only.
engine::SceneObject* ErrandList::FindTakerOf(int itemId) const {
  const int num = player_.GetInHandItemNumByType(itemId);
  const bool isAllHeCanCarry = HasFullHands() && num == player_.GetInHandItemNum();
  engine::SceneObject* outside = isAllHeCanCarry ? FindTakerOutside(itemId) : FindTakerOutside(itemId, num);
  if (outside && !(HasAnybodyWaitedLong() && AreGoodsAwaited(itemId))) return outside;
  const ResourceProcessor* station = FindGoodsTaker(itemId);
  return station ? &station->PlaceFor(itemId) : FindTakerOutside(itemId);
}

engine::SceneObject* ErrandList::FindTaker() const {
  for (const int itemId : Goods()) {
    if (engine::SceneObject* taker = FindTakerOf(itemId)) return taker;
  }
  return nullptr;
}

// A piece or two only in a few steps.
engine::SceneObject* ErrandList::FindTakerWorthAWay() const {
  engine::SceneObject* taker = FindTaker();
  const bool isAwaited = player_.GetInHandItemNum() > 1 && std::ranges::any_of(Goods(), &AreGoodsAwaited);
  return taker && HasLeftoversOnly() && !isAwaited && !IsRightHere(*taker) ? nullptr : taker;
}

engine::SceneObject* ErrandList::FindBin() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const TrashBin* bin = stations ? stations->GetClosestTrashBin(Here()) : nullptr;
  return bin ? &bin->Owner() : nullptr;
}

}  // namespace game
