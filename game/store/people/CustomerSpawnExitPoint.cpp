/*
 * Tells the CustomerManager at the start where customers appear and where they leave. One point
 * can be both; points for cars are set, while those for walkers are added to the others.
 */
#include "game/store/people/CustomerSpawnExitPoint.h"

#include "game/store/people/CustomerManager.h"

namespace game {
namespace {

const engine::Registered<CustomerSpawnExitPoint> registeredCustomerSpawnExitPoint;

}  // namespace

void CustomerSpawnExitPoint::OnStart() {
  CustomerManager* manager = CustomerManager::Instance();
  // There is no second try, so the manager must exist before the points start.
  if (!manager) return;
  if (isExit) {
    isDrivingPoint ? manager->SetDrivingCustomerExitPoint(Owner()) : manager->AddCustomerExitPoint(Owner());
  }
  if (isSpawn) {
    isDrivingPoint ? manager->SetDrivingCustomerSpawnPoint(Owner()) : manager->AddCustomerSpawnPoint(Owner());
  }
}

}  // namespace game
