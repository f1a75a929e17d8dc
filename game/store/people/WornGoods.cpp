/*
 * Shows the prepared objects of an item and hides all of them together; entries without an object
 * are passed over.
 */
#include "game/store/people/WornGoods.h"

namespace game {
namespace {

const engine::Registered<WornGoods> registeredWornGoods;

}  // namespace

void WornGoods::PutOn(int itemId) {
  for (const Good& good : Goods) {
    if (good.ItemId == itemId && good.Thing) good.Thing->SetActive(true);
  }
}

void WornGoods::TakeOffAll() {
  for (const Good& good : Goods) {
    if (good.Thing) good.Thing->SetActive(false);
  }
}

}  // namespace game
