#pragma once

#include <string>

#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/InterstitialType.h"

namespace game {

// Announces the advertisements that the game shows by itself: a notice counts down, so that nobody is torn
// out of what he does. What brings one: a pad that was paid, sales, goods put into their places, or time.
class AdTimer : public MonoInstance<AdTimer> {
 public:
  engine::Ref<engine::Group> adsNotifObject;
  engine::Ref<engine::Label> adsGreenFillerObject;  // the seconds left
  bool enableAdTimerShowInterstitialAd = true;      // off for whoever tries the game

  static engine::FieldList<AdTimer> Fields() {
    return engine::Fields<&AdTimer::adsNotifObject, &AdTimer::adsGreenFillerObject>();
  }

  // Begins to count down. False when none is due, and for who has paid for anything.
  static bool ShowInterstitialAdTimer(const std::string& source, InterstitialType type);
  // The player is about to celebrate something: the next one comes some time after that.
  static void PutOff();
  // One that was broken off begins to count down again.
  static void CheckIfResumeInterstitialCountDown();
  bool IsShowingAds() const { return static_cast<bool>(interstitialFrameTask); }
  bool IsIntertitialPaused() const { return isPaused_; }
  // Goods since the last break that they brought.
  int ItemCount() const { return itemCounter; }

  void OnCreated() override;
  void OnUpdate() override;

 private:
  enum class StopIntertitialSource { NoInt = 0, Rv = 1, Popup = 2, Multitask = 3, Overworld = 4 };

  bool TryBegin(const std::string& source, InterstitialType type);
  void Begin();
  engine::FrameTask InterstitialCountDownRoutine();
  void OnResult(const std::string& source);
  void ShowNotice(bool isShown);

  template <StopIntertitialSource Source>
  void On() {
    StopInterstitial(Source);
  }
  void StopInterstitial(StopIntertitialSource source);
  void Resume();
  engine::FrameTask ResumeLater();
  void ResumeNow();
  engine::FrameTask CheckSandTimer();
  void OnItemPlace();
  void OnChangeMap();

  engine::TaskHandle interstitialFrameTask;
  engine::TaskHandle delayResumeInterstitialFrameTask;
  engine::TaskHandle sandTimerFrameTask;
  std::string source_;  // of the one that is announced
  InterstitialType type_{};
  bool isPaused_ = false;  // broken off, and waits
  bool isDelayed_ = false;
  int itemCounter = 0;
  double timeSinceLastAdCheck = 0;
};

}  // namespace game
