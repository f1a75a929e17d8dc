#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace game {

// A line of an order, as it is shown.
class CustomerNeedUIBase : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> needRootObject;

  static auto Fields() { return engine::Fields<&CustomerNeedUIBase::needRootObject>(); }

  int resourceId = -1;  // -1 for none
  int fullAmountNeed = 0;

  virtual void ResetUI(const engine::Color& textColor);
};

}  // namespace game
