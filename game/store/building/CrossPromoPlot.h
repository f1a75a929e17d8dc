#pragma once

#include "engine/scene/Component.h"

namespace game {

// Before the sign of another game: asks the player who stops here, once until he has left.
class CrossPromoPlot : public engine::Component {
 public:
  static engine::FieldList<CrossPromoPlot> Fields() { return {}; }

  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  engine::FrameTask AskOnceHeStays();
  void OnEnterOverworld();

  bool isEnteringOverworld_ = false;
  engine::TaskHandle asking_;
};

}  // namespace game
