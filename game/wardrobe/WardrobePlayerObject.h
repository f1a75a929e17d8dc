#pragma once

#include "game/wardrobe/WardrobeObject.h"

namespace game {

class HatLoader;
class OutfitLoader;

// A copy of the player in any clothes. He may be asked for others at any time: the last ones count.
class WardrobePlayerObject : public WardrobeObject {
 public:
  engine::Ref<HatLoader> hatLoader;
  engine::Ref<OutfitLoader> outfitLoader;

  static engine::FieldList<WardrobePlayerObject> Fields();

  // The callback comes once he wears both, or does without what can't be had. Another request takes its
  // place.
  void InitPlayer(int headId, int outfitId, engine::Callback<> callback);
  void ChangePose(bool isPosing);

 private:
  void SetOutFit(int id);
  void CheckIfDressed();

  engine::Callback<> whenDressed_;
};

}  // namespace game
