#pragma once

#include "game/progression/UnlockPlot.h"

namespace game {

// The pad that makes the store larger.
class ExpansionPlot : public UnlockPlot {
 public:
  engine::Ref<engine::Label> expandStoreText;

  static engine::FieldList<ExpansionPlot> Fields();

 protected:
  void UpdateHeaderText() override;
  void UnlockByMeetRequirement() override;
};

}  // namespace game
