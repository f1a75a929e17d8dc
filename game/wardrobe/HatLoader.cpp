/*
 * Loads the model of a hat by its id from the catalogue and fits it onto an outfit's head.
 */
#include "game/wardrobe/HatLoader.h"

#include "engine/picture/Model.h"
#include "game/wardrobe/CharacterOutFit.h"
#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

const engine::Registered<HatLoader> registeredHatLoader;

}  // namespace

void HatLoader::SetHat(int id, engine::Callback<> callback) {
  // The id alone isn't enough: without a loaded hat the same id is tried again. On this early
  // return the callback isn't called.
  if (id == currId && CurrCustom()) return;
  currId = id;
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  LoadCustom(catalogue ? catalogue->GetHeadModelRef(id) : engine::TemplateRef(), std::move(callback));
}

void HatLoader::SitOn(const CharacterOutFit& outfit) {
  Owner().SetParent(outfit.HeadTransform.Get(), false);
  Owner().SetLocalPosition({0, 0, 0});
  Owner().SetLocalAngles({0, 0, 0});
  for (engine::Model* part : Owner().FindAll<engine::Model>()) part->FindWearer();
}

}  // namespace game
