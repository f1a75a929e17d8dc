#pragma once

#include "engine/scene/Component.h"

namespace game {

// Icons of a currency that fly into its bar.
class CollectCurrencyAnimation : public engine::Component {
 public:
  static engine::FieldList<CollectCurrencyAnimation> Fields() { return {}; }

  void PlayAnim() {}
};

}  // namespace game
