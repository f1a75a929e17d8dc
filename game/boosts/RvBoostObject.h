#pragma once

#include "engine/motion/Animator.h"
#include "engine/picture/Particles.h"
#include "game/boosts/RandomRvBoostSpawnPoint.h"
#include "game/terms/RvBoosterType.h"

namespace game {

struct OnGetBoostRewardInStore;
struct OnPlayerUpdateMoveStateEvent;
struct OnWayLaidEvent;

// A boost that lies on the floor of a store for some time. Whoever stops on it is offered it.
class RvBoostObject : public engine::Component {
 public:
  RvBoosterType type{};
  engine::Ref<engine::SceneObject> model;        // flies to the player who gets it; may be missing
  engine::Ref<engine::Particles> takenParticle;  // thrown up when it has come; may be missing

  static engine::FieldList<RvBoostObject> Fields();

  // Whether it would be in nobody's way there: whoever stands on it touches nothing else that he steps on.
  static bool CanLieAt(const glm::vec3& place);

  void InitSpawnPoint(RandomRvBoostSpawnPoint& point) { spawnPoint = &point; }
  bool IsLying() const { return spawnPoint && !isTaken_; }
  // Its time stands still while the player does on it.
  void StartAutoDestroy();
  void StopAutoDestroy();
  void AutoDestroyObject();

  void OnStart() override;
  void OnDestroyed() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 protected:
  virtual void OnGetBoostReward(OnGetBoostRewardInStore& event);
  void CheckIfShowRvBoostPopup(OnPlayerUpdateMoveStateEvent& event);
  void FreeSpawnPoint();

 private:
  void KeepOffWay(OnWayLaidEvent& event);
  engine::FrameTask MakeRoom();
  engine::FrameTask OfferOnceHeStays();
  engine::FrameTask FlyToPlayer();

  engine::Ref<RandomRvBoostSpawnPoint> spawnPoint;
  engine::TaskHandle autoDestroyFrameTask;
  engine::TaskHandle offering_;
  double startTime = 0;
  double destroyDelay = 0;
  bool isPlayerIn = false;
  bool cameByArrow_ = false;
  bool isPopupShown = false;
  bool isTaken_ = false;
};

}  // namespace game
