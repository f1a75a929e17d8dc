#pragma once

#include "game/progression/UnlockPlot.h"

namespace game {

// The pad that opens the next store. It takes the whole price at once, after a moment.
class StoreUnlockPlot : public UnlockPlot {
 public:
  engine::Ref<engine::Label> storeUnlockHeaderText;
  engine::Ref<engine::Image> storeIcon;

  static engine::FieldList<StoreUnlockPlot> Fields();

  std::string DisplayName() const override;
  BattlePassIncrementType nodeType() const override { return BattlePassIncrementType::UNLOCK_STORE; }
  void Init(const std::string& key, bool isInit) override;

 protected:
  void UpdateHeaderText() override;
  void ResetFill() override { View().ShowFill(0); }
  void StartPayByMoney() override;
  void EndPayByMoney() override;
  void SavePurchase() override;
  void UnlockByMeetRequirement() override;

 private:
  engine::FrameTask PayAtOnce();
  void LackMoney();

  MapName storeUnlocking = MapName::None;
  engine::TaskHandle payMoneyCountDownFrameTask;
};

}  // namespace game
