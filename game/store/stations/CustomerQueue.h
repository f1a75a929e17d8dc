#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/base/Callback.h"
#include "game/store/stations/CustomerPoint.h"

namespace game {

// Customers who queue at a station: the first is served once he stands at his place. Each counts as arrived
// from the first place that he has reached, whichever it was when he got there.
//
// A `Customer` walks when he is told so by MoveForward(place, arrived), and forgets about an earlier place.
template <class Customer>
class CustomerQueue {
 public:
  bool IsEmpty() const { return entries_.empty(); }
  int Num() const { return static_cast<int>(entries_.size()); }
  int ArrivedNum() const { return static_cast<int>(std::ranges::count(entries_, true, &Entry::hasArrived)); }
  // None while he is still on his way, or when there is nobody.
  Customer* ReadyCustomer() const {
    return !IsEmpty() && entries_.front().stands ? entries_.front().customer.Get() : nullptr;
  }
  template <class Visitor>
  void Visit(const Visitor& visit) const {
    for (const Entry& entry : entries_) {
      if (entry.customer) visit(*entry.customer);
    }
  }

  void Join(engine::Ref<Customer> customer) { entries_.push_back({std::move(customer)}); }
  void Arrive(const engine::Ref<Customer>& customer) {
    for (Entry& entry : entries_) {
      if (entry.customer.GetId() == customer.GetId()) entry.stands = entry.hasArrived = true;
    }
  }
  void RemoveFirst() { entries_.erase(entries_.begin()); }

  // After somebody has left: sends everybody to the place that is his now. The station hears of each who gets
  // there.
  void MoveForward(CustomerPoint& points, const engine::Object& station,
                   const std::function<void(const engine::Ref<Customer>&)>& arrived) {
    points.RemoveCustomer(static_cast<int>(entries_.size()));
    for (Entry& entry : entries_) entry.stands = false;
    const std::vector<Entry> current = entries_;
    const int move = ++lastMove_;
    for (int order = 0; const Entry& entry : current) {
      const CustomerPointDetails* place = points.GetNewWaitPoint(order++);
      if (move != lastMove_) return;  // somebody was served inside the call, and the others sent on
      if (!place || !entry.customer) continue;
      entry.customer->MoveForward(
          *place, engine::Callback<>(&station, [arrived, customer = entry.customer] { arrived(customer); }));
    }
  }

 private:
  struct Entry {
    engine::Ref<Customer> customer;
    bool hasArrived = false;
    bool stands = false;
  };

  std::vector<Entry> entries_;
  int lastMove_ = 0;
};

}  // namespace game
