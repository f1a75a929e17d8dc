#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "game/terms/MapName.h"
#include "game/town/TownMapStoreTimerAnimationController.h"

namespace game {

struct OnCollectIdleIncome;

// A store on the town's map: a tap shows its page. While the player is elsewhere one sees what it has earned.
class TownMapStoreUIController : public engine::Component {
 public:
  int StoreIndex = 0;  // among those of the map
  MapName storeName = MapName::None;
  float scrollViewPos = 0;  // of the map, with this store in the middle
  glm::vec2 zoomInPos{0};   // of the map, with this store large above its page
  engine::Ref<engine::Image> storeImage;
  engine::IconRef unlockedSprite;
  engine::IconRef lockedSprite;
  engine::Ref<engine::SceneObject> youAreHereObj;
  engine::Ref<engine::SceneObject> lockedObj;
  engine::Ref<TownMapStoreTimerAnimationController> timerController;
  engine::Ref<engine::Animator> storeIconAnimator;    // has the state "StoreUnlock"
  engine::Ref<engine::SceneObject> particleAnimator;  // shown for the moment of the unlock
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Group> canvasGroup;

  static engine::FieldList<TownMapStoreUIController> Fields();
  static engine::HandlerList Handlers();

  void InitUI();
  void UpdateUi();
  void DisableAllUI();
  // It has just been opened.
  void PlayUnlockAnimation();
  void SetEnable(bool isEnabled);
  void OnClickStoreButton();

 private:
  void StartUpdateTimer();
  engine::FrameTask UpdateProgress();
  void OnCollected(OnCollectIdleIncome& event);

  engine::TaskHandle updateProgressFrameTask;
};

}  // namespace game
