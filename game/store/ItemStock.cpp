/*
 * Accepts goods without keeping them; Take gives an empty list and Place gives null.
 */
#include "game/store/ItemStock.h"

namespace game {

void ItemStock::Init(int, const ItemObjects&, bool) {}
engine::SceneObject* ItemStock::Place(int) const {
  return {};
}
void ItemStock::Add(bool) {}
void ItemStock::Add(engine::SceneObject&) {}
ItemObjects ItemStock::Take(int) {
  return {};
}
void ItemStock::Remove(int) {}

}  // namespace game
