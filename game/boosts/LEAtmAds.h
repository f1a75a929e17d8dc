#pragma once

#include "game/boosts/AtmMachine.h"

namespace game {

// The machine in the store of a live event, which gives energy. It rests after each video, also when that was
// seen in the shop, and remembers until when.
class LEAtmAds : public AtmMachine {
 public:
  // None outside the event's store.
  static LEAtmAds* Instance();
  static auto Fields() { return AtmMachine::Fields() + engine::NoFields<LEAtmAds>(); }

  bool IsAtmReady() const { return stateEnum == StateEnum::Countdown; }

  void OnCreated() override;
  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 protected:
  int RewardAmount() const override;
  RvPurchase Reward() const override;
  const char* LogType() const override { return "LEAtm"; }
  void OnPaid() override;
  void OnFailed() override;

 private:
  enum class StateEnum { First, Countdown, NextRv };

  engine::FrameTask CheckNetwork();
  void CheckActivateAtm();
  void ResetATM();
  void ResetEnergyRvTimer();
  void OnEnterOverWorld();
  void OnEventEnd();

  void StartCycle(engine::FrameTask routine);
  engine::FrameTask WaitUntilRested();
  engine::FrameTask WaitForVideo();
  engine::FrameTask Activate();
  engine::FrameTask Deactivate();

  StateEnum stateEnum = StateEnum::First;
  bool initialized = false;  // there is a network
  engine::TaskHandle cycle_;
};

}  // namespace game
