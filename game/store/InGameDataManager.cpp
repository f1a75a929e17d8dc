/*
 * Turns a good's id into its icon reference, then loads or releases that sprite. Both methods use
 * IconOf, so they name the icon the same way.
 */
#include "game/store/InGameDataManager.h"

#include "game/store/ResourceItemManager.h"

namespace game {
namespace {

const engine::Registered<InGameDataManager> registered;

engine::IconRef IconOf(int id) {
  const auto* goods = ResourceItemManager::Instance();
  return goods ? goods->GetIconRef(id) : engine::IconRef();
}

}  // namespace

void InGameDataManager::GetResourceImage(
    int id, engine::Answer<const engine::Loaded<engine::Icon>&> getSpriteCallback) {
  if (const engine::IconRef icon = IconOf(id)) {
    AddressableLoadManager::Instance().LoadSprite(icon, std::move(getSpriteCallback));
  } else {
    // Without an icon nothing is loaded, so the answer has to be given here.
    getSpriteCallback.Give(nullptr);
  }
}

void InGameDataManager::ReleaseResourceImage(int id) {
  if (const engine::IconRef icon = IconOf(id)) AddressableLoadManager::Instance().ReleaseSprite(icon);
}

}  // namespace game
