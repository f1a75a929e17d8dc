#pragma once

#include "engine/base/Callback.h"

namespace game {

struct CustomerPointDetails;

// Who queues at a shelf.
class IShelfCustomer {
 public:
  virtual ~IShelfCustomer() = default;
  virtual void MoveForward(const CustomerPointDetails& place, engine::Callback<> arrived) = 0;
  // He takes what he wants of the shelf's good, as far as it is there, and says once whether that was all.
  virtual void PickUpItemFromProcessor(engine::Callback<bool> callback) = 0;
  // How many of a good he still wants.
  virtual int GetMissingNum(int itemId) const = 0;
};

}  // namespace game
