#pragma once

#include <limits>

#include "engine/base/WrittenTypes.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

// Takes whatever is carried, and keeps nothing. It opens for whoever comes by, but takes nothing from a
// player who only runs past, fetches cash or goods beside it, or has just bought it and not gone away since.
class TrashBin : public ResourceProcessor {
 public:
  engine::Ref<engine::SceneObject> SideTutorialUi;  // a pointer at it
  engine::Curve moveCurve;  // how high the pointer stands over time, and how large it is
  engine::Curve scaleCurve;

  static auto Fields() {
    return ResourceProcessor::Fields() +
           engine::Fields<&TrashBin::SideTutorialUi, &TrashBin::moveCurve, &TrashBin::scaleCurve>();
  }

  bool IsFullProduced() const override { return true; }
  bool IsFullConsumed() const override { return false; }
  void FillFullProducedItem() override {}
  int GetAvailableConsumeItemNum() const override { return std::numeric_limits<int>::max(); }
  using ResourceProcessor::GetAvailableConsumeItemNum;
  void Receive(ResourceProcesserHandler& hands, int /*itemId*/) override;
  void Open(bool isOpen) override { PlayAnimation(isOpen); }
  // Where thrown things fly.
  engine::SceneObject* ReturnFreeItemSlotPlace() const { return FirstSlot(); }
  // Its lid.
  void PlayAnimation(bool isOpen);
  void ShowSideTutorialUi(bool on);

  void OnCreated() override;
  void OnStart() override;

 protected:
  void OnPlayerIn() override;
  void OnPlayerOut() override;
  std::string LoggedName() const override { return "TrashBin"; }
  void OnEnterOverworld() override { StopAllTasks(); }

 private:
  engine::FrameTask ShowPointer();
  bool IsMeant() const;
  engine::FrameTask TakeOnceHeStays();
  engine::TaskHandle sideTutorialRoutine;
  engine::TaskHandle visit_;
  double opened_ = 0;
};

}  // namespace game
