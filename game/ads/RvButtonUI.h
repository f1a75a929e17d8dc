#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/VideoButton.h"

namespace game {

struct NoAdsEvent;

// A button that is paid by watching a video, or by a ticket while the player has one. It can only be pressed
// while one of the two is to be had, and shows which it will be.
class RvButtonUI : public engine::Component {
 public:
  engine::Ref<engine::Button> targetButton;
  engine::Ref<engine::SceneObject> rvIconObj;
  engine::Ref<engine::SceneObject> rvTicketIconObj;
  engine::Ref<engine::SceneObject> gemIconObj;  // may be missing
  engine::Ref<engine::Label> rvText;            // may be missing
  bool isCheckAudio = false;                    // an audio advertisement will do

  static engine::FieldList<RvButtonUI> Fields();

  engine::Button* Button() const { return targetButton.Get(); }

  // What its owner wants; it has the last word.
  void SetInteractable(bool interactable);
  // Another one beside it may take tickets.
  void SetAmongOthers() { kind_ = VideoButton::AmongOthers; }
  // When not, it is a button like any other.
  void SetEnable(bool isEnable, bool keepRvIcon = true);

  void OnStart() override;
  void OnEnabled() override;

 protected:
  virtual bool IsNullOrInActive() const { return !targetButton; }
  virtual void SetButtonInteractable(bool isInteractable) { targetButton->Interactable = isInteractable; }
  virtual void CheckIfChangeRvTicketIcon();

  bool isEnable = true;

 private:
  bool CanBePaid() const;
  bool IsForVideosOnly() const;
  void Refresh();
  engine::FrameTask CheckAvailable();
  void OnNoAds(NoAdsEvent&) { CheckIfChangeRvTicketIcon(); }
  void OnPaymentChanged() { CheckIfChangeRvTicketIcon(); }

  VideoButton kind_ = VideoButton::Alone;
  bool isInteractable = true;
};

}  // namespace game
