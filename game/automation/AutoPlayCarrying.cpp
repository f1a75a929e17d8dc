#include "game/automation/AutoPlayCarrying.h"

#include "game/automation/AutoPlayCash.h"
#include "game/automation/AutoPlayTargets.h"
#include "game/automation/AutoPlayWalk.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/stations/CarProducer.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

using engine::Time;

constexpr float kReceiveInterval = 0.8f;
constexpr double kLongestRipening = 1.5;  // of the next one, before it goes with what it has
constexpr int kArmful = 8;                // with which he goes on when money waits for him
constexpr float kThrowInterval = 0.5f;
constexpr float kDeliveryInterval = 1;
constexpr glm::vec3 kBesideCar{3, 0, 0};
constexpr float kStepAside = 1.5f;
constexpr float kStepToPutDown = 2;

int CarriedNum() {
  return AutoPlayTargets::Hands().InHandItemNum();
}

}  // namespace

engine::FrameTask AutoPlayCarrying::WalkToResourceConsumer() {
  const ResourceProcessor* consumer = targets_.targetConsumer.Get();
  if (!consumer) co_return;
  const InHandItemsController& hands = AutoPlayTargets::Hands();
  for (const int itemId : {hands.GetLastItemType(), hands.GetFirstItemType()}) {
    if (consumer->GetAvailableConsumeItemNum(itemId) <= 0) continue;
    co_await walk_.WalkTo(consumer->GetWorkerPoint(itemId));
    co_return;
  }
}

engine::FrameTask AutoPlayCarrying::WalkToResourceProducer() {
  if (!targets_.targetProducer) co_return;
  co_await walk_.WalkTo(ProducerPoint());
  int received = CarriedNum();
  for (double last = Time::Now(); IsMoreToReceive() && Time::Now() < last + kLongestRipening;) {
    co_await engine::Seconds(kReceiveInterval);
    if (std::exchange(received, CarriedNum()) != received) last = Time::Now();
  }
}

bool AutoPlayCarrying::IsMoreToReceive() {
  const ResourceProcessor* producer = targets_.targetProducer.Get();
  if (!producer || !AutoPlayTargets::Hands().HasSlotAvailableForResourceItem()) return false;
  if (CarriedNum() >= kArmful && AutoPlayCash::LiesPriceOfPad()) return false;
  const auto& holders = ProducerManager::Instance().GetAvailableList(producer->ProduceItemId);
  if (dynamic_cast<const CarProducer*>(producer)) return !holders.empty();
  if (!dynamic_cast<const NaturalProducer*>(producer)) return producer->HasGoods();
  if (!holders.empty() && holders.front().Get() != producer) {
    targets_.targetProducer = holders.front();
    walk_.MoveCharacter(ProducerPoint());
  } else {
    StepAside();
  }
  return true;
}

glm::vec3 AutoPlayCarrying::ProducerPoint() const {
  const ResourceProcessor& producer = *targets_.targetProducer;
  return producer.GetWorkerPoint(producer.ProduceItemId);
}

// Around in the field, for what is ripe next.
void AutoPlayCarrying::StepAside() {
  const glm::vec3 way = targets_.targetProducer->Owner().Position() - walk_.PlayerPosition();
  if (way.x == 0 && way.z == 0) return;
  const float step = way.x < 0 || way.z < 0 ? -kStepAside : kStepAside;
  walk_.MoveCharacter(ProducerPoint() + glm::vec3(step, 0, step));
}

engine::FrameTask AutoPlayCarrying::CheckPutItemToProcessor() {
  if (!targets_.targetConsumer) co_return;
  const glm::vec3 position = walk_.PlayerPosition();
  const bool isToTheLeft = targets_.targetConsumer->Owner().Position().x < position.x;
  const float side = isToTheLeft ? -kStepToPutDown : kStepToPutDown;
  co_await walk_.WalkTo(position + glm::vec3(side, 0, kStepToPutDown));
}

engine::FrameTask AutoPlayCarrying::ThrowItems() {
  const engine::Ref<TrashBin> bin = ProcessorsManager::Instance()->GetClosestTrashBin(walk_.PlayerPosition());
  while (bin && CarriedNum() > 0) {
    walk_.StayAt(bin->GetWorkerPoint(-1));
    co_await engine::Seconds(kThrowInterval);
  }
}

engine::FrameTask AutoPlayCarrying::WalkToCarDelivery() {
  const CarDeliveryManager* cars = CarDeliveryManager::Instance();
  if (!cars || !cars->CarWaitPoint()) co_return;
  const glm::vec3 place = cars->CarWaitPoint()->Position() + kBesideCar;
  co_await walk_.WalkTo(place);
  const int carried = CarriedNum();
  while (CarriedNum() == carried && AutoPlayTargets::HasCarDeliveryNeeds()) {
    walk_.StayAt(place);  // somebody may have stood in his way
    co_await engine::Seconds(kDeliveryInterval);
  }
}

}  // namespace game
