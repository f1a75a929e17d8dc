#pragma once

#include "engine/scene/Assets.h"
#include "engine/walk/Area.h"
#include "game/stage/MonoInstance.h"
#include "game/store/people/CharacterController.h"
#include "game/store/player/PetAnimationController.h"

namespace game {

// A pet that comes into the store and sits down. It isn't the player's yet.
class StarterPackIntroductionPet : public CharacterController {
 public:
  static auto Fields() {
    return CharacterController::Fields() + engine::NoFields<StarterPackIntroductionPet>();
  }

  void ComeIn(const engine::SceneObject& figure, const glm::vec3& place, const glm::vec3& standEulerAngles,
              engine::Callback<> whenSeated);
  void EnableMoving(bool isEnable) override;

 private:
  engine::Ref<PetAnimationController> petAnimationController;
};

// As long as the starter pack is for sale its pet waits in the store, and shows the pack to a player who
// comes up to it and stays.
class StarterPackIntroduction : public MonoInstance<StarterPackIntroduction> {
 public:
  engine::Ref<engine::Area> sphereCollider;  // off until the pet sits there
  engine::Ref<engine::SceneObject> PetEntryPos;
  engine::Ref<engine::SceneObject> PetSitPos;
  engine::Ref<engine::SceneObject> particle;
  engine::TemplateRef IntroductionPetRef;

  static auto Fields() {
    using S = StarterPackIntroduction;
    return engine::Fields<&S::sphereCollider, &S::PetEntryPos, &S::PetSitPos, &S::particle,
                          &S::IntroductionPetRef>();
  }

  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void CheckIfInit();
  void Place(const engine::Template& figure);
  void Activate();
  engine::FrameTask ShowOnceHeStays();
  void Leave() { Owner().Destroy(); }

  bool isInit_ = false;
  engine::TaskHandle showing_;
};

}  // namespace game
