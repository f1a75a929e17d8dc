#pragma once

#include "engine/scene/Component.h"

namespace game {

// The bubble that shows what a customer wants.
class CustomerUIView : public engine::Component {
 public:
  static engine::FieldList<CustomerUIView> Fields() { return {}; }
};

}  // namespace game
