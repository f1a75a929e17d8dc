#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace game {

// The row of stars below it: as many are golden as the store has levels.
class StoreStars : public engine::Component {
 public:
  engine::Color star_gold{1, 1, 1, 1};
  engine::Color star_gray{0.5f, 0.5f, 0.6f, 0.3f};

  static auto Fields() { return engine::Fields<&StoreStars::star_gold, &StoreStars::star_gray>(); }

  void Show(int level);
};

}  // namespace game
