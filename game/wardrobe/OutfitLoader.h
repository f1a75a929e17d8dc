#pragma once

#include "game/wardrobe/CharacterOutFit.h"
#include "game/wardrobe/CustomLoader.h"

namespace game {

// Somebody's body in what he wears, his hat excepted.
class OutfitLoader : public CustomLoader {
 public:
  static engine::FieldList<OutfitLoader> Fields() { return {}; }

  // The callback gets none where there is no such outfit. Nothing happens when he wears that one already.
  void SetOutfit(int id, engine::Callback<game::CharacterOutFit*> callback);
  bool IsWorn(int id) const { return id == currId && CurrCustom(); }
  int WornId() const { return CurrCustom() ? currId : -1; }
  // None until one has come.
  game::CharacterOutFit* CharacterOutFit() const;

 private:
  int currId = -1;
};

}  // namespace game
