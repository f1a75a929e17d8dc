#pragma once

#include "engine/scene/Component.h"

namespace game {

// A customer, from the door through the store and out again.
class CustomerController : public engine::Component {
 public:
  bool IsInRestaurant = false;  // said by the pool, before Init

  static engine::FieldList<CustomerController> Fields() { return {}; }

  // A new visit begins.
  virtual void Init() {}
};

}  // namespace game
