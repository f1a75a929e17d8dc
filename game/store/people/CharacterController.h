#pragma once

#include <optional>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"
#include "engine/walk/Agent.h"

namespace game {

class CharacterAnimationController;
class ResourceItemTransformer;

// Somebody who finds his way by himself: customers, workers, cars. He has one way to go at a time.
class CharacterController : public engine::Component {
 public:
  // ---- set in the content
  engine::Ref<engine::Agent> _navMeshAgent;  // that of the same object, when none is named
  engine::Ref<CharacterAnimationController> _animationController;
  engine::Ref<ResourceItemTransformer> _resourceItemTransformer;
  bool isCar = false;

  static engine::FieldList<CharacterController> Fields();

  bool UpdateRotation = true;  // he looks to where he walks

  // Sends him there, and turns him when he has come. An earlier walk ends, and its callback never comes.
  void MoveCharacter(const glm::vec3& targetPos, std::optional<glm::vec3> facingAngles = {},
                     engine::Callback<> callback = {});
  // He isn't waited for any more, but walks on until he is sent elsewhere or his agent is switched off.
  void StopMoving();
  virtual void EnableMoving(bool isEnable);  // how he looks
  void EnableNavAgent(bool enable);
  bool IsPathPending() const;
  void SetIsHoldingItem(bool isHolding);
  ResourceItemTransformer* ResourceItemTransformerHandle() const;
  static float RemainingDistance(const std::vector<glm::vec3>& corners);

  void OnCreated() override;

 protected:
  // For those who change how fast they are: what they had at the beginning.
  float speed = 0;
  float rotateSpeed = 0;

 private:
  engine::FrameTask Move(glm::vec3 targetPos, std::optional<glm::vec3> facingAngles,
                         engine::Callback<> callback);

  engine::TaskHandle moveFrameTask;
};

}  // namespace game
