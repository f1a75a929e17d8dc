#pragma once

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"

namespace game {

// Starts the game's scenes anew when its data has changed under them: another configuration, another country,
// another save. At the end of the first start it does so behind the loading screen, later the player is told.
// Each kind but the last counts once in a run.
class CleanReloadManager : public framework::Singleton<CleanReloadManager> {
 public:
  void StartCheckReloadAtStart();
  // What has changed until then is what the interface and the first store begin with.
  void ForgetEarlyChanges();
  // To be asked when a store is loaded. True when the scenes start anew, for what has changed until then.
  bool CheckIfReloadAtStart();
  bool IsCheckedReloadAtStart() const { return isCheckedReloadAtStart; }
  // Another save waits to take the place of this one, which may happen more than once.
  void ApplyCloudSaveReload();
  // As long as the player chooses between two saves, the loading screen stays: then no store has to be left
  // again.
  void SetChoosing(bool isChoosing) { isChoosing_ = isChoosing; }
  // Also for a newcomer, whose news may still be on their way. He isn't to read in a moment that his town has
  // changed.
  bool IsAwaitingChange() const;

  // In some seconds, once the player is free and has read why.
  void StartCleanReload();
  void CleanReload();

 private:
  void OnFlightUpdate() { Note(isFlightUpdated); }
  void OnCountryCodeUpdated() { Note(isCountryCodeUpdated); }
  void Note(bool& change);
  engine::FrameTask AskLater();
  void Ask();
  engine::FrameTask LoadAnew();

  bool isCheckedReloadAtStart = false;
  bool isFlightUpdated = false;
  bool isCountryCodeUpdated = false;
  bool isCloudSaveDataApplied = false;
  bool isAsking = false;
  bool isChoosing_ = false;
};

}  // namespace game
