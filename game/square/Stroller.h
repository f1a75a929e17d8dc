#pragma once

#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/Steering.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Joystick.h"
#include "engine/walk/Mover.h"

namespace game {

// Somebody whom the player steers about the square.
class Stroller : public engine::Component, public engine::ISteered {
 public:
  float Speed = 9;
  engine::Ref<engine::Joystick> Stick;      // that of the interface where there is none
  engine::Ref<engine::SceneObject> Figure;  // turns to where he goes
  engine::Ref<engine::SoundSource> Steps;

  static auto Fields() {
    return engine::Fields<&Stroller::Speed, &Stroller::Stick, &Stroller::Figure, &Stroller::Steps>();
  }

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;

  glm::vec3 SteeredPosition() const override { return Owner().Position(); }
  glm::vec2 StickTowards(const glm::vec3& place) const override;

 private:
  void Turn(const glm::vec3& direction);
  void ShowPace(float strength);

  engine::Ref<engine::Mover> mover_;
  engine::Ref<engine::Animator> animator_;
  bool isWalking_ = false;
};

}  // namespace game
