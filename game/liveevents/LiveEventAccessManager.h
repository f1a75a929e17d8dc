#pragma once

#include <string>

#include "engine/scene/HeldAsset.h"
#include "game/stage/MonoInstance.h"

namespace game {

// Where a store, or the town, has its entrance to a live event, as long as there is one. In the event's own
// store it leads back, and so stays until the player has left.
class LiveEventAccessManager : public MonoSingleton<LiveEventAccessManager> {
 public:
  engine::Ref<engine::SceneObject> accessTransform;

  static auto Fields() { return engine::Fields<&LiveEventAccessManager::accessTransform>(); }

  engine::SceneObject* PathingTransform() const { return accessTransform.Get(); }
  // Whether there is an entrance now.
  bool HasEntrance() const { return static_cast<bool>(liveEventAccess_); }
  bool IsPlayerIn() const { return isPlayerIn_; }
  void SetPlayerIn(bool isIn) { isPlayerIn_ = isIn; }
  // From the event's store, also when the event is over, to the player's own; from anywhere else to the
  // event.
  static void ChangeMap();

  void OnStart() override;

 private:
  void OnLiveEventStart();
  void OnLiveEventEnd();

  std::string currentEventName_;
  engine::HeldTemplate template_;
  engine::Ref<engine::SceneObject> liveEventAccess_;
  bool isPlayerIn_ = false;
};

}  // namespace game
