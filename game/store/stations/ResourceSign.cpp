#include "game/store/stations/ResourceSign.h"

#include "game/store/building/InGameDataManager.h"

namespace game {
namespace {

const engine::Registered<ResourceSign> registeredResourceSign;

}  // namespace

void ResourceSign::SetImage(int newItemId) {
  itemId = newItemId;
  if (spriteRenderer) spriteRenderer->Show(InGameDataManager::GetResourceImage(itemId));
}

}  // namespace game
