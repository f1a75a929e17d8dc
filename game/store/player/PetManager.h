#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Assets.h"
#include "game/stage/ManagerBase.h"

namespace game {

class Pet;

// Lets the pet that the player has chosen run after him.
class PetManager : public ManagerBase<PetManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<PetManager>(); }

  // The callback comes in any case: at once when there is nothing to load. 999 is none, and changes nothing.
  void EnablePet(int id, engine::Callback<> callback = {});
  void DisablePet();

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void LoadPet(const engine::TemplateRef& model, engine::Callback<> callback);
  void RemovePet();

  engine::Ref<Pet> currPet;
  engine::TemplateRef petRef_;  // held
  int request_ = 0;
};

}  // namespace game
