#pragma once

#include "game/wardrobe/CustomLoader.h"

namespace game {

// The hat on somebody's head.
class HatLoader : public CustomLoader {
 public:
  static engine::FieldList<HatLoader> Fields() { return {}; }

  // 999 takes it off. Nothing happens when he wears that one already.
  void SetHat(int id, engine::Callback<> callback);
  // To be called when it has come onto another head.
  void FitToHead();

 private:
  int currId = -1;
};

}  // namespace game
