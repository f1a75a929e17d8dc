/*
 * Accepts set-up, visitors and requests for products without acting; the callback isn't called.
 */
#include "game/store/ItemBox.h"

namespace game {

void ItemBox::Init() {}
void ItemBox::ReturnProducedObjectList(int, const ItemsCallback&) {}
void ItemBox::OnCreated() {}
void ItemBox::OnAreaEntered(engine::Body&) {}
void ItemBox::OnAreaLeft(engine::Body&) {}

}  // namespace game
