/*
 * Loads an outfit's model by its id and hands the caller the CharacterOutFit found in it.
 */
#include "game/wardrobe/OutfitLoader.h"

#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

const engine::Registered<CharacterOutFit> registeredOutfit;
const engine::Registered<OutfitLoader> registeredOutfitLoader;

}  // namespace

engine::FieldList<CharacterOutFit> CharacterOutFit::Fields() {
  return engine::Fields<&CharacterOutFit::HeadTransform, &CharacterOutFit::AnimationController>();
}

void OutfitLoader::SetOutfit(int id, engine::Callback<game::CharacterOutFit*> callback) {
  // For an outfit that is worn already the callback isn't called.
  if (IsWorn(id)) return;
  currId = id;
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  // CharacterOutFit() is asked when the load reports back, not now, so the caller gets what is
  // there by then, or null.
  LoadCustom(catalogue ? catalogue->GetOutfitModelRef(id) : engine::TemplateRef(),
             {this, [this, callback] { callback(CharacterOutFit()); }});
}

game::CharacterOutFit* OutfitLoader::CharacterOutFit() const {
  return CurrCustom() ? CurrCustom()->Find<game::CharacterOutFit>() : nullptr;
}

}  // namespace game
