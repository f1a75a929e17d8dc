#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace game {

// What somebody has bought is seen on him as he leaves: a hat on his head, a scarf around his neck.
class WornGoods : public engine::Component {
 public:
  struct Good {
    int ItemId = -1;
    engine::Ref<engine::SceneObject> Thing;  // off until it is put on

    static auto Fields() { return engine::Fields<&Good::ItemId, &Good::Thing>(); }
  };
  std::vector<Good> Goods;

  static auto Fields() { return engine::Fields<&WornGoods::Goods>(); }

  // Nothing happens with what can't be worn.
  void PutOn(int itemId);
  void TakeOffAll();
};

}  // namespace game
