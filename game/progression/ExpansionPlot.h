#pragma once

#include "game/progression/UnlockPlot.h"

namespace game {

// The pad that makes the store larger.
class ExpansionPlot : public UnlockPlot {
 public:
  engine::Ref<engine::Label> expandStoreText;

  static engine::FieldList<ExpansionPlot> Fields();

  std::string DisplayName() const override;

 protected:
  void UpdateHeaderText() override;
  void SavePurchase() override;
  void UnlockByMeetRequirement() override;
};

}  // namespace game
