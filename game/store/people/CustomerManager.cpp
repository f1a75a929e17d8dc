/*
 * Decides when customers enter the store, on foot or by car, and keeps the counts that limit them.
 * Init reads the switches and limits and arranges for two endless loops, which start once there
 * are goods for them. On each turn a loop checks for room, asks CustomerPool for a customer and
 * sleeps for a random time. The counts go up here when a customer is asked for and come down when
 * he is returned, while the number wanting each good is reported from outside.
 */
#include "game/store/people/CustomerManager.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/UpgradeManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Nearest.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/StoreFacts.h"
#include "game/store/building/StoreManager.h"
#include "game/store/people/CustomerController.h"
#include "game/store/people/CustomerPool.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CustomerManager> registeredCustomerManager;

constexpr float kSecondsBeforeTheFirst = 2;

// They have paid, and keep nobody out.
int CountLingering() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  int count = 0;
  if (!stations) return count;
  for (const auto& counter : stations->ActiveFoodCounters()) {
    if (counter && counter->CustomerPoints) count += counter->CustomerPoints->LingeringNum();
  }
  return count;
}

}  // namespace

void CustomerManager::OnCreated() {
  ManagerBase::OnCreated();
  AddStoreFacts(*this);
}

void CustomerManager::Init() {
  enableCheckoutBox_ = EnableFeatureTable::EnableCheckoutBox();
  enableCustomerBasket_ = EnableFeatureTable::EnableCustomerBasket();
  enableShowAllCustomerNeedsUI_ = EnableFeatureTable::EnableShowAllCustomerNeedsUI();
  minItemsToUseBasket_ = GameConfigTable::MinItemsToUseBasket();
  ReadLimits();

  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CustomerManager::StopSpawning>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &CustomerManager::StopSpawning>(this);
  EventCenter::RegisterEvent<OnFirstTypeUnlock, &CustomerManager::StartSpawningCustomer>(this);
  EventCenter::RegisterEvent<OnFirstDrivingTypeUnlock, &CustomerManager::StartSpawningDrivingCustomers>(this);

  // Goods that are unlocked already cause no first unlock event, so for them the loops are started
  // from here, once the store is initialized. If both ways lead to a start, the second call finds
  // the handle set and does nothing.
  if (StoreManager* store = StoreManager::Instance()) {
    using Call = engine::Callback<>;
    const ProducerManager& producers = ProducerManager::Instance();
    if (!producers.AvailableResourceTypes().empty()) {
      store->WaitUntilInitialized(Call::To<&CustomerManager::StartSpawningCustomer>(this));
    }
    if (!producers.DrivingAvailableResourceTypes().empty()) {
      store->WaitUntilInitialized(Call::To<&CustomerManager::StartSpawningDrivingCustomers>(this));
    }
  }
  // Comes last, so that whoever listens finds the switches and limits already read.
  EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

void CustomerManager::ReadLimits() {
  // With remodelling, the limits depend on the map and the store level. They are read only from
  // Init, so a level gained later changes nothing until Init runs again.
  if (RemodelSystemManager::Instance().IsEnableAndUnlockRemodel()) {
    const MapName map = PlayerPrefsProperties::CurrentMap();
    const int level = RemodelSystemManager::Instance().GetStoreLevel(map);
    const RemodelConfigTable& table = RemodelConfigTable::Instance();
    boothLimit = table.GetBoothLimit(map, level);
    minSpawnFrequency = table.GetMinSpawnFrequency(map, level);
    maxSpawnFrequency = table.GetMaxSpawnFrequency(map, level);
  } else {
    boothLimit = GameConfigTable::MaxCustomerNumPerBooth();
    minSpawnFrequency = static_cast<float>(GameConfigTable::MinSpawnCustomerCoolDown());
    maxSpawnFrequency = static_cast<float>(GameConfigTable::MaxSpawnCustomerCoolDown());
  }
}

// ---- who comes in

void CustomerManager::StartSpawningCustomer() {
  // WasSet stays true after StopSpawning, so a late unlock event can't bring the loop back to
  // life.
  if (!customerSpawnFrameTask.WasSet()) StartTask(customerSpawnFrameTask, C_CreateCustomer());
}

void CustomerManager::StartSpawningDrivingCustomers() {
  if (!drivingSpawnFrameTask.WasSet()) StartTask(drivingSpawnFrameTask, C_CreateDrivingCustomer());
}

// The handles stay set, so that nobody comes into a store that is being left.
void CustomerManager::StopSpawning() {
  StopAllTasks();
}

engine::FrameTask CustomerManager::C_CreateCustomer() {
  co_await engine::Seconds(kSecondsBeforeTheFirst);
  while (true) {
    // A customer for whom there is no room isn't kept for later; the next try comes after a new
    // random pause.
    if (HasRoomForCustomer()) FetchCustomerFromPool();
    co_await engine::Seconds(engine::Random::Shared().Range(minSpawnFrequency, maxSpawnFrequency));
  }
}

engine::FrameTask CustomerManager::C_CreateDrivingCustomer() {
  co_await engine::Seconds(kSecondsBeforeTheFirst);
  while (true) {
    if (HasRoomForDrivingCustomer()) FetchDrivingCustomerFromPool();
    co_await engine::Seconds(engine::Random::Shared().Range(minSpawnFrequency, maxSpawnFrequency));
  }
}

bool CustomerManager::HasRoomForCustomer() const {
  // Compared as a float, because the multiplier can give a fraction. With 1.25 and a base of 10,
  // most is 12.5, so 12 counted customers still let a thirteenth in. Those who linger are taken
  // off first.
  const float most = UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::EXTRA_CUSTOMER) *
                     static_cast<float>(GameConfigTable::MaxConcurrentCustomerNum());
  return most > static_cast<float>(currentCustomerNum - CountLingering()) &&
         !ProducerManager::Instance().AvailableResourceTypes().empty() && !isCustomerPointsFull();
}

bool CustomerManager::HasRoomForDrivingCustomer() const {
  return currentDrivingCustomerNum < GameConfigTable::MaxConcurrentDrivingCustomerNum() &&
         !ProducerManager::Instance().DrivingAvailableResourceTypes().empty();
}

void CustomerManager::FetchCustomerFromPool() {
  CustomerPool* pool = CustomerPool::Instance();
  if (!pool || customerCreatePosition.empty()) return;
  engine::Random& random = engine::Random::Shared();
  const auto type = static_cast<CustomerType>(random.Range(0, static_cast<int>(CustomerType::TYPE_NUM)));
  // The upper bound of Range is left out, so the result is a valid index; an empty list has been
  // turned away above.
  const int place = random.Range(0, static_cast<int>(customerCreatePosition.size()));
  // Counted before the pool delivers, which may be later. Otherwise the loop could ask for more
  // customers than there is room for.
  ++currentCustomerNum;
  pool->FetchCustomerFromPool(type, *customerCreatePosition[place], isInRestaurant);
}

void CustomerManager::FetchDrivingCustomerFromPool() {
  CustomerPool* pool = CustomerPool::Instance();
  if (!pool || !drivingCustomerSpawnPosition) return;
  ++currentDrivingCustomerNum;
  pool->FetchCustomerFromPool(CustomerType::DrivingCustomer1, *drivingCustomerSpawnPosition, true);
}

// ---- who leaves

void CustomerManager::ReturnCustomerToPool(CustomerController& customer, CustomerType type) {
  // Comes down even when there is no pool any more. Driving customers have a count of their own
  // and must leave through the other method.
  --currentCustomerNum;
  if (CustomerPool* pool = CustomerPool::Instance()) pool->ReturnCustomerToPool(type, customer);
}

void CustomerManager::ReturnDrivingCustomerToPool(CustomerController& customer, CustomerType type) {
  --currentDrivingCustomerNum;
  if (CustomerPool* pool = CustomerPool::Instance()) pool->ReturnCustomerToPool(type, customer);
}

glm::vec3 CustomerManager::DrivingCustomerExitPosition() const {
  return drivingCustomerExitPosition ? drivingCustomerExitPosition->Position() : Owner().Position();
}

glm::vec3 CustomerManager::ReturnNearestExitPosition(const CustomerController& customer) const {
  // Every exit will do, so distance alone decides. Without any exit, the manager's own position is
  // the goal.
  const auto isFit = [](const engine::SceneObject&) { return true; };
  const auto placeOf = [](const engine::SceneObject& exit) { return exit.Position(); };
  const engine::SceneObject* exit =
      FindNearest(customerExitPosition, customer.Owner().Position(), isFit, placeOf);
  return exit ? exit->Position() : Owner().Position();
}

// ---- how many want a good

void CustomerManager::AddCustomerNumOfType(int itemId) {
  ++customerNumOfEachType[itemId];
}

void CustomerManager::ReduceCustomerNumOfType(int itemId) {
  // Looked up with find, so that a good nobody has asked for gets no entry with a negative count.
  const auto found = customerNumOfEachType.find(itemId);
  if (found != customerNumOfEachType.end()) --found->second;
}

bool CustomerManager::IsTypeAvailable(int itemId) const {
  const auto found = customerNumOfEachType.find(itemId);
  // With a boothLimit of 4, a good wanted by three is still available and one wanted by four
  // isn't. A good without an entry is wanted by nobody yet. In a restaurant the limit applies to
  // the counters as a whole instead.
  return isInRestaurant || found == customerNumOfEachType.end() || found->second < boothLimit;
}

bool CustomerManager::isCustomerPointsFull() const {
  if (isInRestaurant) {
    const ProcessorsManager* stations = ProcessorsManager::Instance();
    const int counters = stations ? static_cast<int>(stations->ActiveFoodCounters().size()) : 0;
    // Two counters and a limit of 4 make 8: nine guests of whom two linger count as seven, and
    // there is room. Without counters the product is 0, so the place is full even when empty.
    return currentCustomerNum - CountLingering() >= boothLimit * counters;
  }
  // Full means that each available good has reached its limit. With no goods at all, none_of is
  // true, and that counts as full too.
  return std::ranges::none_of(ProducerManager::Instance().AvailableResourceTypes(),
                              [this](int itemId) { return IsTypeAvailable(itemId); });
}

}  // namespace game
