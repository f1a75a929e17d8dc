#include "game/store/stations/CustomerPoint.h"

#include <algorithm>

#include "game/save/Collections.h"

namespace game {
namespace {

const engine::Registered<CustomerPoint> registeredCustomerPoint;

}  // namespace

glm::vec3 CustomerPoint::CustomerEntryPoint() const {
  return customerEntryPoint ? customerEntryPoint->Position() : Owner().Position();
}

const CustomerPointDetails* CustomerPoint::GetNextCustomerMoveToPosition() {
  if (isFull()) return nullptr;
  int place = 0;
  while (Contains(taken_, place) || Contains(lingering_, place)) ++place;
  if (place == TotalPointNum()) {
    place = lingering_.front();
    lingering_.erase(lingering_.begin());
  }
  taken_.push_back(place);
  return &customerPointDetails[place];
}

const CustomerPointDetails* CustomerPoint::GetNewWaitPoint(int queueOrder) const {
  if (customerPointDetails.empty()) return nullptr;
  if (HasSeats() && queueOrder < static_cast<int>(taken_.size()))
    return &customerPointDetails[taken_[queueOrder]];
  return &customerPointDetails[std::min(queueOrder, TotalPointNum() - 1)];
}

void CustomerPoint::RemoveCustomer(int stillQueueing) {
  if (!taken_.empty()) taken_.erase(HasSeats() ? taken_.begin() : std::prev(taken_.end()));
  while (!isFull() && static_cast<int>(taken_.size()) < stillQueueing) GetNextCustomerMoveToPosition();
}

bool CustomerPoint::IsLingering(const CustomerPointDetails& seat) const {
  return Contains(lingering_, IndexOf(seat));
}

}  // namespace game
