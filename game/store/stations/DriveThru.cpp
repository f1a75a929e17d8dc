#include "game/store/stations/DriveThru.h"

#include "game/store/people/DriveThruWorker.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessorType.h"

namespace game {
namespace {

const engine::Registered<DriveThru> registeredDriveThru;

}  // namespace

void DriveThru::OnCreated() {
  FoodCounter::OnCreated();
  ProcessorType = ResourceProcessorType::DriveThru;
}

void DriveThru::Init() {
  FoodCounter::Init();
  for (const int itemId : ConsumeTypes()) ProducerManager::Instance().AddDrivingType(itemId);
}

const std::vector<int>& DriveThru::GetAskedTypes() const {
  return ProducerManager::Instance().DrivingAvailableResourceTypes();
}

void DriveThru::OnCashierIn() {
  IsCashierIn = true;
  if (customerQueue.IsEmpty()) CheckIfCashierOut();
  CheckIfStartServeCustomer();
}

void DriveThru::CheckIfCashierOut() {
  if (driveThruWorker) driveThruWorker->StartWaiting();
}

void DriveThru::OnWorkerFinishHandling() {
  if (IsCashierIn && driveThruWorker) driveThruWorker->StopWaiting();
  CheckIfStartServeCustomer();
}

// Those who queue behind others don't keep the worker from fetching what the first one lacks.
void DriveThru::OnCustomerIn(CustomerController& customer) {
  const bool isHisTurn = customerQueue.ReadyCustomer() == &customer;
  if (isHisTurn && IsCashierIn && driveThruWorker) driveThruWorker->StopWaiting();
  FoodCounter::OnCustomerIn(customer);
}

}  // namespace game
