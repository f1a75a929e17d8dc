/*
 * Replaces the steps of a visit that differ for somebody in a car, and leaves their sequence to
 * CustomerController. His whole order is drawn at the beginning from the goods for drive-thrus,
 * then he takes the car counter with the fewest customers. What he gets flies into the car and is
 * hidden there. He leaves by the exit for cars and returns through the manager's own way for them.
 */
#include "game/store/people/DrivingCustomer.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/picture/Model.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/people/CustomerUIView.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"

namespace game {
namespace {

const engine::Registered<DrivingCustomer> registeredDrivingCustomer;

}  // namespace

engine::FieldList<DrivingCustomer> DrivingCustomer::Fields() {
  return CustomerController::Fields() +
         engine::Fields<&DrivingCustomer::receiveItemTransform, &DrivingCustomer::uiViewTransform,
                        &DrivingCustomer::paints>();
}

void DrivingCustomer::Init() {
  // Without a model or a list of paints the car keeps the colour it has.
  if (auto* car = Owner().FindBelow<engine::Model>(); car && !paints.empty()) {
    car->SetColor("paint", paints[engine::Random::Aside().Range(0, static_cast<int>(paints.size()))]);
  }
  CustomerController::Init();
}

bool DrivingCustomer::GenerateResourceNeeds() {
  engine::Random& random = engine::Random::Shared();
  std::vector<int> types = ProducerManager::Instance().DrivingAvailableResourceTypes();
  // Leaves before anything is changed, so the order and the bubble stay as they were.
  if (types.empty()) return false;
  const int most = static_cast<int>(types.size());
  // Each good is used once, so there can't be more needs than goods: a drawn 4 with two goods
  // becomes 2. Without the limit the loop would go on choosing from an empty list.
  for (int num = std::min(static_cast<int>(random.Range(needItemRange.x, needItemRange.y)), most); num > 0;
       --num) {
    const int itemId = CustomerNeed::GetRandomResourceId(types);
    const int amount = static_cast<int>(random.Range(countItemRange.x, countItemRange.y));
    // Goes straight into the list instead of through CustomerOrder::Add, so the CustomerManager
    // isn't told about these goods. The amount is scaled here for the same reason.
    order.needs.push_back({.ResourceId = itemId, .NeedResourcesAmount = CustomerOrder::ScaleAmount(amount)});
    std::erase(types, itemId);
  }
  if (customerUIView && uiViewTransform) customerUIView->Owner().SetPosition(uiViewTransform->Position());
  // The lines are filled first and then hidden, so that later the bubble only needs to be switched
  // on.
  ShowAllNeeds();
  ShowUIView(false);  // until it is his turn
  return true;
}

void DrivingCustomer::FindTargetFoodCounter() {
  FoodCounter* calmest = nullptr;
  if (const ProcessorsManager* stations = ProcessorsManager::Instance()) {
    for (const auto& counter : stations->ActiveFoodCounters()) {
      if (!counter || !counter->IsForCars()) continue;
      if (counter->IsCustomerFull()) continue;
      // On equal numbers the earlier counter stays: of 2, 1 and 1 the second is taken.
      if (!calmest || counter->customerNum < calmest->customerNum) calmest = counter.Get();
    }
  }
  // May be empty when all car counters are full or there are none; the transition follows in
  // either case.
  currentProcessor = calmest;
  // Announces him at the counter while he is still on his way.
  if (calmest) ++calmest->PredictCustomerNum;
  StateTransition();
}

// What is in the car isn't seen any more, and stays there until he is gone.
void DrivingCustomer::PickItem(engine::SceneObject& item, int /*itemId*/, engine::Callback<> callback,
                               int index, int count) {
  StartTask(ResourceItemTransformerHandle()->MoveResourceItemToContainer(
      &item, receiveItemTransform, {}, {}, {},
      {this,
       [callback](engine::SceneObject& received) {
         // The caller hears of the arrival while the item is still active; it is hidden only
         // afterwards.
         callback();
         received.SetActive(false);
       }},
      {index, count}));
}

void DrivingCustomer::Exit() {
  const CustomerManager* manager = CustomerManager::Instance();
  // Without a manager there is no exit to drive to, so he goes back at once.
  if (!manager) return ReturnCustomerToPool();
  MoveCharacter(manager->DrivingCustomerExitPosition(), {},
                engine::Callback<>::To<&CustomerController::ReturnCustomerToPool>(this));
}

void DrivingCustomer::LeaveTo(CustomerManager& manager) {
  manager.ReturnDrivingCustomerToPool(*this, CustomerType);
}

}  // namespace game
