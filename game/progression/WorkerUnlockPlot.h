/*
 * Extends the common plot for hiring, overriding its set-up, its heading, its purchase event and
 * the kind of progress it counts as.
 */
#pragma once

#include "game/progression/UnlockPlot.h"

namespace game {

// The pad that hires somebody, with his portrait.
class WorkerUnlockPlot : public UnlockPlot {
 public:
  // May be unset; Init then skips the portrait.
  engine::Ref<engine::Image> workerIcon;
  engine::Ref<engine::Label> workerNameText;

  static engine::FieldList<WorkerUnlockPlot> Fields();

  BattlePassIncrementType nodeType() const override { return BattlePassIncrementType::HIRE_WORKER; }
  void Init(const std::string& key, bool isInit) override;

 protected:
  void UpdateHeaderText() override;
  void SendBuyNodeEvent() override;
};

}  // namespace game
