#pragma once

#include "engine/scene/Assets.h"
#include "game/boosts/AtmMachine.h"

namespace game {

struct OnATMStatusUpdateEvent;

// The cash machine of a store. AtmManager says when it is ready.
class AtmAds : public AtmMachine {
 public:
  engine::TemplateRef eventMachineRef;  // stands in its place in the store of a live event

  static auto Fields() { return AtmMachine::Fields() + engine::Fields<&AtmAds::eventMachineRef>(); }

  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 protected:
  int RewardAmount() const override;
  RvPurchase Reward() const override;
  const char* LogType() const override { return "atm"; }
  void OnPaid() override;
  void OnFailed() override;

 private:
  void UpdateStatus();
  void ResetDisplay();
  // The manager waits for as long as he stands at a machine that is ready.
  void CountPlayer(bool isIn);

  bool isCounted_ = false;
};

}  // namespace game
