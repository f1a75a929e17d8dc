/*
 * Exposes the two references as fields and otherwise reports empty hands: no free slots, no items,
 * and an empty list when some are requested. Handing over and throwing away change nothing and do
 * not call their callbacks.
 */
#include "game/store/ResourceProcesserHandler.h"

namespace game {

namespace {
const engine::Registered<ResourceProcesserHandler> registered;
}
engine::FieldList<ResourceProcesserHandler> ResourceProcesserHandler::Fields() {
  using H = ResourceProcesserHandler;
  return engine::Fields<&H::_inHandItemsController, &H::_resourceItemTransformer>();
}
void ResourceProcesserHandler::HandleResourceProcessorItem(ResourceProcessor&, int, int, engine::Callback<>) {
}
void ResourceProcesserHandler::ThrowItemsToTrashBin(TrashBin*, const Items&, engine::Callback<>) {}
void ResourceProcesserHandler::OnChangeMap() {}
void ResourceProcesserHandler::RefreshItemPlacement() {}
int ResourceProcesserHandler::GetFreeSlotNum() const {
  // Together with an item count of 0, this describes a carrier who holds nothing and can take
  // nothing.
  return 0;
}
int ResourceProcesserHandler::GetItemNumById(int) const {
  return 0;
}
int ResourceProcesserHandler::GetItemNum() const {
  return 0;
}
ResourceProcesserHandler::Objects ResourceProcesserHandler::GetItemsInHandById(int, int) {
  return {};
}

}  // namespace game
