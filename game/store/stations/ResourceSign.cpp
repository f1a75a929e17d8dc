#include "game/store/stations/ResourceSign.h"

#include <utility>

#include "game/store/building/InGameDataManager.h"

namespace game {
namespace {

const engine::Registered<ResourceSign> registeredResourceSign;

}  // namespace

void ResourceSign::OnStart() {
  if (!isHeld_) Load();
}

void ResourceSign::SetImage(int newItemId) {
  if (isHeld_ && newItemId == itemId) return;
  Release();
  itemId = newItemId;
  Load();
}

void ResourceSign::Load() {
  auto* catalogue = InGameDataManager::Instance();
  if (!catalogue || itemId < 0) return;
  isHeld_ = true;
  catalogue->GetResourceImage(itemId, {this, [this, id = itemId](const engine::Loaded<engine::Icon>& icon) {
                                         if (icon && spriteRenderer && id == itemId)
                                           icon->ShowOn(*spriteRenderer);
                                       }});
}

void ResourceSign::Release() {
  auto* catalogue = InGameDataManager::Instance();
  if (std::exchange(isHeld_, false) && catalogue) catalogue->ReleaseResourceImage(itemId);
}

}  // namespace game
