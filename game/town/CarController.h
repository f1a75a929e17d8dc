#pragma once

#include "engine/motion/Animator.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/scene/Steering.h"
#include "engine/walk/Agent.h"
#include "engine/walk/Mover.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/MapName.h"
#include "game/town/CarGuideArrow.h"

namespace game {

// The car that the player drives through the town. It also finds the way to a store by itself.
class CarController : public MonoInstance<CarController>, public engine::ISteered {
 public:
  engine::Ref<engine::Animator> animator;  // has the flag "Moving"
  engine::Ref<engine::SceneObject> carModel;
  engine::Ref<engine::VirtualCamera> cmVcam;
  float speed = 0;  // at most, in units a physics step and second
  CarGuideArrow guideArrow;

  static engine::FieldList<CarController> Fields();

  static bool IsCar(const engine::Body& visitor);

  void SetPosition(const engine::SceneObject& target);

  // ---- by itself, to a store's node, which stops it; None is the store that the player comes from
  void StartAiAutoDriving(MapName targetMap);
  void StopAiAutoDriving();
  bool IsAutoDriving() const { return navMeshAgent && aiAutoDrivingFrameTask; }
  bool CheckIsDestination(MapName mapName) const { return mapName == destinationMap; }

  glm::vec3 SteeredPosition() const override { return Owner().Position(); }
  glm::vec2 StickTowards(const glm::vec3& place) const override;

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  void SetStartPos();
  void OnInputChange(glm::vec2 input);
  void SetMoving(bool isMoving);
  engine::FrameTask ShowFromNewPlace();
  void PrepareAgent();
  engine::FrameTask DriveTo(glm::vec3 place);

  float DynamicSpeed = 0;
  glm::vec3 movement{0};
  glm::vec3 velocity_{0};
  glm::quat targetRot{1, 0, 0, 0};
  bool isMoving_ = false;
  engine::Ref<engine::Mover> mover_;
  MapName destinationMap = MapName::None;
  engine::Ref<engine::Agent> navMeshAgent;  // only while it drives by itself
  engine::TaskHandle aiAutoDrivingFrameTask;
  engine::TaskHandle camTeleportFrameTask;
};

}  // namespace game
