#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace game {

// A place in a queue, turned as who stands there shall look.
struct CustomerPointDetails {
  engine::Ref<engine::SceneObject> point;
  bool isSeat = false;  // whoever sits here stays until he leaves

  static auto Fields() {
    return engine::Fields<&CustomerPointDetails::point, &CustomerPointDetails::isSeat>();
  }

  glm::vec3 Position() const { return point ? point->Position() : glm::vec3(0); }
  glm::vec3 EulerAngles() const { return point ? point->Angles() : glm::vec3(0); }
};

// Where customers queue at a station, and which of the places are taken. From seats nobody moves up, and who
// has paid may stay there until somebody else needs his.
class CustomerPoint : public engine::Component {
 public:
  std::vector<CustomerPointDetails> customerPointDetails;  // the first is for the one who is served
  engine::Ref<engine::SceneObject> customerEntryPoint;     // where they go first

  static auto Fields() {
    return engine::Fields<&CustomerPoint::customerPointDetails, &CustomerPoint::customerEntryPoint>();
  }

  glm::vec3 CustomerEntryPoint() const;
  int TotalPointNum() const { return static_cast<int>(customerPointDetails.size()); }
  bool isFull() const { return static_cast<int>(taken_.size()) == TotalPointNum(); }

  // Takes the next place; none when there is none left.
  const CustomerPointDetails* GetNextCustomerMoveToPosition();
  // For whoever is the `queueOrder`th, from 0. Those who find no place of their own share the last one.
  const CustomerPointDetails* GetNewWaitPoint(int queueOrder) const;
  // Whoever came first has left, and so many still queue. One who had no place of his own may have that one.
  void RemoveCustomer(int stillQueueing);

  // ---- who has paid, and stays on his seat for a while
  void Linger(const CustomerPointDetails& seat) { lingering_.push_back(IndexOf(seat)); }
  bool IsLingering(const CustomerPointDetails& seat) const;
  void StopLingering(const CustomerPointDetails& seat) { std::erase(lingering_, IndexOf(seat)); }
  int LingeringNum() const { return static_cast<int>(lingering_.size()); }

 private:
  bool HasSeats() const { return !customerPointDetails.empty() && customerPointDetails.front().isSeat; }

  int IndexOf(const CustomerPointDetails& place) const {
    return static_cast<int>(&place - customerPointDetails.data());
  }

  std::vector<int> taken_;      // places, in the order in which they were taken
  std::vector<int> lingering_;  // seats of those who have paid; whoever sat down first goes first
};

}  // namespace game
