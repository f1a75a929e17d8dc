#include "game/store/stations/CustomerPoint.h"

#include <algorithm>

namespace game {
namespace {

const engine::Registered<CustomerPoint> registeredCustomerPoint;

}  // namespace

glm::vec3 CustomerPoint::CustomerEntryPoint() const {
  return customerEntryPoint ? customerEntryPoint->Position() : Owner().Position();
}

const CustomerPointDetails* CustomerPoint::GetNextCustomerMoveToPosition() {
  return isFull() ? nullptr : &customerPointDetails[customerNum++];
}

const CustomerPointDetails* CustomerPoint::GetNewWaitPoint(int queueOrder) const {
  if (customerPointDetails.empty()) return nullptr;
  return &customerPointDetails[std::min(queueOrder, TotalPointNum() - 1)];
}

void CustomerPoint::RemoveCustomer(int stillQueueing) {
  customerNum = std::min(stillQueueing, TotalPointNum());
}

}  // namespace game
