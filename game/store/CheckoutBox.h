#pragma once

#include "engine/scene/Component.h"

namespace game {

// The box into which a cashier packs what a customer has bought.
class CheckoutBox : public engine::Component {
 public:
  static engine::FieldList<CheckoutBox> Fields() { return {}; }
};

}  // namespace game
