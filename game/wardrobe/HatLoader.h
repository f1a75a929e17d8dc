#pragma once

#include "game/terms/HatType.h"
#include "game/wardrobe/CustomLoader.h"

namespace game {

class CharacterOutFit;

// The hat on somebody's head.
class HatLoader : public CustomLoader {
 public:
  static engine::FieldList<HatLoader> Fields() { return {}; }

  // 999 takes it off. Nothing happens when he wears that one already.
  void SetHat(int id, engine::Callback<> callback);
  // It comes onto the head of somebody who has changed his clothes.
  void SitOn(const CharacterOutFit& outfit);
  // What can be seen: 999 until one has come.
  int WornId() const { return CurrCustom() ? currId : static_cast<int>(HatType::NoHat); }

 private:
  int currId = -1;
};

}  // namespace game
