#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace game {

// The row of stars below it: as many are golden as the store has levels.
class StoreStars : public engine::Component {
 public:
  engine::Color star_gold{1, 0.78f, 0.16f, 1};
  engine::Color star_gray{0.85f, 0.83f, 0.86f, 1};

  static auto Fields() { return engine::Fields<&StoreStars::star_gold, &StoreStars::star_gray>(); }

  void Show(int level);
};

}  // namespace game
