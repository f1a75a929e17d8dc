#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "game/store/stations/ResourceSign.h"

namespace game {

// Offers to fill an empty shelf, on its boards, for some time. It is there while its object is active; the
// time runs once the player has seen it.
class RvOverstockboostUIController : public engine::Component {
 public:
  engine::Ref<ResourceSign> iconSprite;
  engine::Ref<engine::Ring> fill;  // while the player stands there
  engine::Ref<engine::Label> timerText;

  static engine::FieldList<RvOverstockboostUIController> Fields();

  void Init(int newItemId);
  bool IsShowingUI() const { return Owner().IsActiveSelf(); }
  int SecondsLeft() const { return secondsLeft_; }
  void ShowUI();
  void OnBoostActivated() { Hide(); }
  void OnPlayerEnter();
  void OnPlayerExit();

  void OnBecameVisible() override;

 private:
  void Hide();
  void ShowTime();
  engine::FrameTask CountDown();
  bool IsPlayerWaiting() const;
  engine::FrameTask Fill();

  int itemId = -1;
  int secondsLeft_ = 0;
  engine::TaskHandle showUIFrameTask;
  engine::TaskHandle showPopupFrameTask;
};

}  // namespace game
