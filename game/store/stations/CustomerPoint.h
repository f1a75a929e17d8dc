#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace game {

// A place in a queue, turned as who stands there shall look.
struct CustomerPointDetails {
  engine::Ref<engine::SceneObject> point;

  static auto Fields() { return engine::Fields<&CustomerPointDetails::point>(); }

  glm::vec3 Position() const { return point ? point->Position() : glm::vec3(0); }
  glm::vec3 EulerAngles() const { return point ? point->Angles() : glm::vec3(0); }
};

// Where customers queue at a station, and how many of the places are taken.
class CustomerPoint : public engine::Component {
 public:
  std::vector<CustomerPointDetails> customerPointDetails;  // the first is for the one who is served
  engine::Ref<engine::SceneObject> customerEntryPoint;     // where they go first

  static auto Fields() {
    return engine::Fields<&CustomerPoint::customerPointDetails, &CustomerPoint::customerEntryPoint>();
  }

  glm::vec3 CustomerEntryPoint() const;
  int TotalPointNum() const { return static_cast<int>(customerPointDetails.size()); }
  bool isFull() const { return customerNum == TotalPointNum(); }

  // Takes the next place; none when there is none left.
  const CustomerPointDetails* GetNextCustomerMoveToPosition();
  // For whoever is the `queueOrder`th, from 0. Those who find no place of their own share the last one.
  const CustomerPointDetails* GetNewWaitPoint(int queueOrder) const;
  // Somebody has left, and so many still queue. Whoever had no place may move up into his.
  void RemoveCustomer(int stillQueueing);

 private:
  int customerNum = 0;
};

}  // namespace game
