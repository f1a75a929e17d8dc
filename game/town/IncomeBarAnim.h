#pragma once

#include "engine/scene/Component.h"

namespace game {

// A stripe of light that runs along a bar again and again, while a store earns.
class IncomeBarAnim : public engine::Component {
 public:
  float speed = 0;  // in units a second
  float startPos = 0;
  float endPos = 0;

  static auto Fields() {
    return engine::Fields<&IncomeBarAnim::speed, &IncomeBarAnim::startPos, &IncomeBarAnim::endPos>();
  }

  void OnStart() override;
  void OnUpdate() override;
};

}  // namespace game
