#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Slots, or what lies on them.
using ItemObjects = std::vector<engine::Ref<engine::SceneObject>>;
// Whoever is called owns the objects from then on.
using ItemsCallback = engine::Callback<const std::vector<engine::SceneObject*>&>;

// Goods of one kind in a station. Any number can be in it; those for which there are slots lie on them to be
// seen, the first on the first. Their objects come from the pool, at times some frames after they are
// counted.
class ItemStock : public engine::Object {
 public:
  enum class Looks {
    Ripe,
    Growing,  // by the model that they have while they grow; the same as ripe where they have none
  };

  void Init(int itemId, ItemObjects slots, Looks looks = Looks::Ripe);
  // Instead of objects from the pool, these are shown, one for each slot.
  void ShowOwnObjects(ItemObjects objects);

  int Count() const { return static_cast<int>(items_.size()); }
  int PredictNum() const { return Count() + comingNum_; }  // with those on their way
  int ComingNum() const { return comingNum_; }
  int SlotNum() const { return static_cast<int>(slots_.size()); }
  // Where the one that comes as number `index`, from 0, is put: the first slot when there is none for it.
  engine::SceneObject* Place(int index) const;

  // One more, from the pool.
  void Add(bool growsIn = false);
  // Keeps the next place for one that is about to come, and says where it is.
  engine::SceneObject* Reserve() { return Place(Count() + comingNum_++); }
  // One that was brought here.
  void Add(engine::SceneObject& item);
  // The same, where there is no room for it after all: it goes to the pool.
  void Refuse(engine::SceneObject& item);
  void FillUpTo(int count, bool growsIn = false);

  // Something that has been taken out: its object, or the place where a new one has to appear.
  struct Taken {
    engine::Ref<engine::SceneObject> object;
    engine::Ref<engine::SceneObject> place;
  };
  // The uppermost ones, the last that came first.
  std::vector<Taken> Take(int num);
  // Gives them to the callback as ripe objects, once: inside the call when all are at hand, else when the
  // pool has brought the others.
  static void HandOut(int itemId, std::vector<Taken> taken, const ItemsCallback& callback);
  // The same with nothing but new ones, which appear at `place`.
  static void HandOutNew(int itemId, engine::SceneObject* place, int num, const ItemsCallback& callback);

  static void ReturnToPool(int itemId, engine::SceneObject& object, bool isNatural = false);

  // Back to the pool.
  void Remove(int num);
  void Clear();

 private:
  struct Item {
    engine::Ref<engine::SceneObject> object;
    int number;  // of all that were ever here: whoever comes late finds out whether he is still wanted
  };

  // False when it has none for that place.
  bool ShowOwnObject(int index, bool isShown);
  void Fetch(engine::SceneObject& slot, bool growsIn);
  void Receive(int number, engine::SceneObject& object, bool growsIn);
  void PutBack(engine::SceneObject& object) const { ReturnToPool(itemId_, object, isNatural_); }

  int itemId_ = -1;
  bool isNatural_ = false;
  ItemObjects slots_;
  ItemObjects ownObjects_;
  std::vector<Item> items_;
  int lastNumber_ = 0;
  int comingNum_ = 0;
};

}  // namespace game
