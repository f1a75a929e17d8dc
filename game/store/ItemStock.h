#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"

namespace game {

using ItemObjects = std::vector<engine::Ref<engine::SceneObject>>;
// Whoever is called owns the objects from then on.
using ItemsCallback = engine::Callback<const ItemObjects&>;

// Goods of one kind in a station. Any number can be in it; those for which there are slots lie on them to be
// seen, the first on the first. Their objects come from the pool, at times some frames after they are
// counted.
class ItemStock {
 public:
  // `grows`: they are shown as they grow, where they have a model for that.
  void Init(int itemId, const ItemObjects& slots, bool grows = false);

  int Count() const { return static_cast<int>(items_.size()); }
  int SlotNum() const { return static_cast<int>(slots_.size()); }
  // Where the one that comes as number `index`, from 0, is put: the first slot when there is none for it.
  engine::SceneObject* Place(int index) const;

  // One more, from the pool.
  void Add(bool growsIn = false);
  // One that was brought here.
  void Add(engine::SceneObject& item);

  // Takes out the uppermost ones, first the last that came.
  ItemObjects Take(int num);
  // Back to the pool.
  void Remove(int num);
  void Clear() { Remove(Count()); }

 private:
  int itemId_ = -1;
  bool grows_ = false;
  ItemObjects slots_;
  ItemObjects items_;
};

}  // namespace game
