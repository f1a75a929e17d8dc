#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Sees a store through its start: says when it is ready, and offers the player what there is to offer then,
// one popup after another.
class LevelLoader : public MonoInstance<LevelLoader> {
 public:
  static engine::FieldList<LevelLoader> Fields() { return {}; }

  // From the start of the store until the last check has begun. Other popups wait meanwhile.
  bool IsShowingPopupAtStart() const;

  // The first check.
  void CheckAppUpdate();

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool isPaused) override;

 private:
  engine::FrameTask InitializeMap();
  void OnMapInitialized();
  void CheckIfShowPopUp();
  engine::FrameTask ShowNext();

  size_t currShowingIndex = 0;
  bool isStarted = false;
  bool bCanShowStabilityPopup = false;
};

}  // namespace game
