#include "game/store/player/PetManager.h"

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/save/StateProperties.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Pet.h"
#include "game/wardrobe/CustomizeManager.h"
#include "game/wardrobe/WardrobeEvents.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

const engine::Registered<PetManager> registeredPetManager;

}  // namespace

void PetManager::OnCreated() {
  ManagerBase::OnCreated();
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent, &PetManager::RemovePet>(this);
  engine::Facts::Add("pet", *this, [this] {
    return engine::EnumText(currPet ? static_cast<PetTypes>(currPet->Id()) : PetTypes::none);
  });
}

void PetManager::OnDestroyed() {
  RemovePet();
  ManagerBase::OnDestroyed();
}

void PetManager::EnablePet(int id, engine::Callback<> callback) {
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  const engine::TemplateRef model = catalogue ? catalogue->GetPetModelRef(id) : engine::TemplateRef();
  if (!model) return callback();
  SaveDataManager::Instance().EquipPet(id);
  if (currPet && currPet->Id() == id) return callback();
  RemovePet();
  LoadPet(model, std::move(callback));
}

void PetManager::LoadPet(const engine::TemplateRef& model, engine::Callback<> callback) {
  const int request = ++request_;
  const auto show = [this, request, callback](const engine::Template& loaded) {
    if (request == request_) {
      engine::SceneObject& copy = loaded->Copy();
      currPet = copy.Find<Pet>();
      if (!currPet) copy.Destroy();
    }
    callback();
  };
  AddressableLoadManager::Instance().LoadSceneObject(model, {this, show, [callback] { callback(); }});
}

void PetManager::DisablePet() {
  RemovePet();
  PlayerPrefsProperties::CurrentPetType.Set(PetTypes::none);
}

void PetManager::RemovePet() {
  if (currPet) currPet->DestroyPet();
  currPet = {};
  ++request_;  // one that is still on its way isn't wanted any more
}

namespace {

void ShowFirstPet(OnFirstPetEvent& event) {
  PetManager* pets = PetManager::Instance();
  if (pets && MainPlayerController::Instance()) pets->EnablePet(event.Id);
}
const framework::Hears<OnFirstPetEvent, &ShowFirstPet> showsFirstPet;

// The player in the store puts on what has been chosen for him.
void PutOn(PutOnEvent& event) {
  MainPlayerController* player = MainPlayerController::Instance();
  PetManager* pets = PetManager::Instance();
  if (event.Type == CustomizeType::Hat && player) player->SetHat(event.Id);
  if (event.Type == CustomizeType::Outfit && player) player->SetOutfit(event.Id);
  if (event.Type != CustomizeType::Pet || !pets) return;
  event.Id == WardrobeItem::kNone ? pets->DisablePet() : pets->EnablePet(event.Id);
}
const framework::Hears<PutOnEvent, &PutOn> putsOn;

}  // namespace

}  // namespace game
