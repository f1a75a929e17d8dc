#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Type.h"

namespace game {

class HatLoader;
class OutfitLoader;

// What the player wears.
struct CustomController {
  engine::Ref<HatLoader> hatLoader;
  engine::Ref<OutfitLoader> outfitLoader;

  static engine::FieldList<CustomController> Fields();

  // As it was saved.
  void InitOutfit(engine::Callback<> callback) const;
  // Nothing happens when there is no such thing. A preview is neither saved nor of any use.
  void SetOutFit(int outfitId, engine::Callback<> callback, bool isPreView) const;
  void SetHat(int id, engine::Callback<> callback, bool isPreView) const;
};

}  // namespace game
