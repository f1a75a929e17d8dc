#pragma once

#include "engine/scene/Component.h"

namespace game {

// The basket in which a customer carries more than a few things.
class BasketTray : public engine::Component {
 public:
  static engine::FieldList<BasketTray> Fields() { return {}; }
};

}  // namespace game
